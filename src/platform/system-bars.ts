import { chromeVersion, isNative } from './device';

interface Ground {
  isTopDark: boolean;
  isBottomDark: boolean;
}

/** Before this version the web view ends at the bars, and they have Android's own ground. */
const drawsBelowBars = chromeVersion >= 140;

/** Makes the clock and the icons at the device's edges readable on what the app draws below them. */
export async function matchSystemBars({ isTopDark, isBottomDark }: Ground) {
  if (!isNative) return;
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  const { Dark, Light, Default } = SystemBarsStyle;
  const styleOn = (isDark: boolean) => (drawsBelowBars ? (isDark ? Dark : Light) : Default);
  await SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isTopDark) });
  await SystemBars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isBottomDark) });
}
