import { chromeVersion, isNative } from './device';

interface Ground {
  isTopDark: boolean;
  isBottomDark: boolean;
}

/** Makes the clock and the icons at the device's edges readable on what the app draws below them. */
export async function matchSystemBars({ isTopDark, isBottomDark }: Ground) {
  // Before version 140 the web view ends at the bars, and they have Android's own ground.
  if (!isNative || chromeVersion < 140) return;
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  const styleOn = (isDark: boolean) => (isDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light);
  await SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isTopDark) });
  await SystemBars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isBottomDark) });
}
