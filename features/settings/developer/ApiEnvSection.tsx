/*
 * Lets a developer choose which servers the app uses: those of the build, production or test. A
 * choice is stored at once as an override, and a dialog then offers a restart. The check mark
 * follows local state, which starts from the stored override.
 */
import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';
import { getApiEnvOverride, type RuntimeEnv, setApiEnvOverride } from '@/config/apiEnvOverride';
import { getEnvConfigForEnv, getRuntimeEnv } from '@/config/environment';
import { updates } from '@/platform/updates/updates';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { Icon } from '@/ui/toolkit/Icon';
import { DeveloperRow } from './DeveloperRow';
import { DeveloperSection } from './DeveloperSection';

/** The servers that the app talks to. */
export function ApiEnvSection() {
  const t = useT();
  // The function itself is passed, so the override is read once, on mount. Null means that the app
  // follows its build.
  const [choice, setChoice] = useState(getApiEnvOverride);
  const [isRestartDue, setIsRestartDue] = useState(false);
  // Any runtime environment other than 'production' is labelled as test.
  const isProductionBuild = getRuntimeEnv() === 'production';
  const buildName = t(isProductionBuild ? 'config.apiEnvProduction' : 'config.apiEnvTest');
  const options = [
    {
      env: null,
      title: t('config.apiEnvFollowBuild'),
      subtitle: `${t('config.apiEnvBuildLabel')}: ${buildName}`,
    },
    {
      env: 'production',
      title: t('config.apiEnvProduction'),
      subtitle: getEnvConfigForEnv('production').zantAppApiBaseUrl,
    },
    {
      env: 'preview',
      title: t('config.apiEnvTest'),
      subtitle: getEnvConfigForEnv('preview').zantAppApiBaseUrl,
    },
  ] as const;

  // Tapping the selected row changes nothing and asks for no restart. With null selected, tapping
  // production stores 'production', moves the check mark and opens the dialog.
  const choose = (env: RuntimeEnv | null) => {
    if (env === choice) return;
    setChoice(env);
    setApiEnvOverride(env);
    setIsRestartDue(true);
  };
  // If the reload fails, the choice remains stored and a toast asks the user to restart by hand.
  // Choosing later only closes the dialog and does not undo the choice.
  const restart = () => {
    updates
      .reload()
      .catch(() => showToast({ message: t('config.apiEnvRestartManual'), action: 'info' }));
  };
  return (
    <DeveloperSection title={t('config.apiEnv')} description={t('config.apiEnvDescription')}>
      {options.map(({ env, title, subtitle }, index) => (
        <DeveloperRow
          key={title}
          title={title}
          subtitle={subtitle}
          aria-selected={env === choice}
          trailing={
            env === choice ? <Icon as={Check} size={20} className="text-brand-accent" /> : null
          }
          separator={index < options.length - 1}
          onPress={() => choose(env)}
        />
      ))}
      <AlertModal
        isOpen={isRestartDue}
        onClose={() => setIsRestartDue(false)}
        title={t('config.apiEnvRestartTitle')}
        message={t('config.apiEnvRestartDesc')}
        cancelText={t('config.apiEnvRestartLater')}
        confirmText={t('config.apiEnvRestartNow')}
        onConfirm={restart}
      />
    </DeveloperSection>
  );
}
