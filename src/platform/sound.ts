let player: HTMLAudioElement | undefined;

/** Plays one of the app's sounds. Browsers play nothing until the user has touched the page. */
export function playSound(asset: string) {
  if (!('Audio' in globalThis)) return;
  player ??= new Audio();
  player.src = asset;
  player.play().catch(() => {});
}
