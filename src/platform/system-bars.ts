import { isNative } from './device';

interface Ground {
  isTopDark: boolean;
  isBottomDark: boolean;
}

/** Makes the clock and the icons at the device's edges readable on what the app draws below them. */
export async function matchSystemBars({ isTopDark, isBottomDark }: Ground) {
  if (!isNative) return;
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  const styleOn = (isDark: boolean) => (isDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light);
  await SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isTopDark) });
  await SystemBars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isBottomDark) });
}
