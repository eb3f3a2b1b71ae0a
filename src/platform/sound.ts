let player: HTMLAudioElement | undefined;

/** Plays a sound of the app. Browsers refuse until the page was touched once; then it stays silent. */
export function playSound(asset: string) {
  if (!('Audio' in globalThis)) return;
  player ??= new Audio();
  player.src = asset;
  player.play().catch(() => {});
}
