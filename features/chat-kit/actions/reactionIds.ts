/** What people often react with; the first ones stand in the sheet itself. */
export const QUICK_REACTIONS: readonly string[] = split('👍 OK 😄 🥹 🫰 😂 🤣 😭 🤝 ✅ 😍 🎉');

export const DEFAULT_REACTIONS: readonly string[] = [
  ...split('OK +1 GET YES DONE'),
  ...split('👍 👎 🙏 💪 🫰 👏 🤝 🤜 🤛 👊 ✊ 🙌 👐 🤲 👌 🤌 🤏 ✌️ 🤞 🤟 🤘 🤙 👋 🫶 🫵 👀 💅 🤦'),
  ...split('🤷 🙋 🫂 🖐️ ✋ 🤚 ☝️ 👆 👇 👉 👈 🫴 🫳'),
  ...split('😇 😊 🙂 😄 😁 😆 😅 😂 🤣 🥹 🥲 😭 😢 😍 🥰 😘 😋 😜 😎 🤓 🤔 🙄 😒 😏 😳 😮 😲 🤯'),
  ...split('😱 😨 😰 😥 😓 😤 😡 😷 🤒 🤕 🤢 🤮 😴 🥱 😪 😵 🥴 🥺 🥳 🤡 👻 💀 😈 🤖 👽 🙈 🙉 🙊'),
  ...split('🫠 🫣 🫢 🫥 🫤 😶‍🌫️ 😬 😑 😌 😔 😕 🙃 😛 😝 🤤 🤫 🫡 🥸 🤠 🥶 🥵 😮‍💨 😵‍💫 🫨'),
  ...split('❤️ 🧡 💛 💚 💙 💜 🖤 🤍 💔 💕 💞 💓 💗 💖 💘 💝 💟 ❣️ 🌹 🌷 🎉 🎊 🎁 🎈 ✨ ⭐ 🌟 🔥'),
  ...split('💯 🚀 🥂 🍻 🏆 🥇 ✅ ☑️ ❌ ❗ ❓ ⚠️ 💤'),
  ...split(
    '🐱 😺 😻 😹 😿 🐶 🐕 🐺 🦊 🐈‍⬛ 🐯 🦁 🐮 🐷 🐸 🐵 🐼 🐻 🐨 🐰 🐹 🐻‍❄️ 🦄 🐔 🐧 🦉 🐣 🦋',
  ),
  ...split('🐢 🐙 🐬 🐳 🦖 🦕 🐝 🐞 🦜 🦥 🦦 🦔'),
  ...split('🍎 🍓 🍉 🍇 🍑 🍒 🍍 🥑 🍕 🍔 🍟 🍜 🍣 🍰 🎂 🍩 🍪 🍫 🍦 ☕️ 🧋 🍺 🍷 ⚽️ 🏀 🎾 🎮 🎵'),
  ...split('🎤 📱 💻 📷 💡 📚 ✉️ 🔔 📦 🔑 💰 💸 🌈 ☀️ 🌙 ☁️ 🌧️ ❄️ 🌸 🌻 🌱 🍀 🌍 ✈️ 🚗 🚲 🏠 🛠️'),
];

/**
 * A hoisted declaration, so the lists above can call it while the module loads. Two spaces in a
 * row would yield an empty id.
 */
function split(ids: string): readonly string[] {
  return ids.split(' ');
}
