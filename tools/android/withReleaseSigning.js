const { withAppBuildGradle } = require('expo/config-plugins');

const SIGNED_WITH_PUBLIC_KEY = /(\n {8}release \{[^}]*?signingConfig signingConfigs\.)debug/;
const SIGNING_CONFIGS = 'signingConfigs {\n';

const OWN_KEY = `        release {
            if (project.hasProperty('ZANTHOREL_KEYSTORE')) {
                storeFile file(ZANTHOREL_KEYSTORE)
                storePassword ZANTHOREL_KEYSTORE_PASSWORD
                keyAlias ZANTHOREL_KEY_ALIAS
                keyPassword ZANTHOREL_KEY_PASSWORD
            }
        }
`;

/**
 * The project template signs release packages with a key that everybody has: anybody's package could
 * replace the installed wallet. Without a key of its own, a release build fails.
 */
module.exports = (config) =>
  withAppBuildGradle(config, (project) => {
    const { contents } = project.modResults;
    if (!SIGNED_WITH_PUBLIC_KEY.test(contents) || !contents.includes(SIGNING_CONFIGS)) {
      throw new Error('The release key has no place in this project template');
    }
    project.modResults.contents = contents
      .replace(SIGNED_WITH_PUBLIC_KEY, '$1release')
      .replace(SIGNING_CONFIGS, SIGNING_CONFIGS + OWN_KEY);
    return project;
  });
