import { chromeVersion, isNative } from './device';

interface Ground {
  isTopDark: boolean;
  isBottomDark: boolean;
}

/**
 * Whether the app is drawn behind Android's system bars. In older web views, the bars have Android's own
 * background.
 */
const drawsBelowBars = chromeVersion >= 140;

/**
 * Makes the clock and icons in Android's system bars light or dark, so that they are readable on the app's
 * background.
 */
export async function matchSystemBars({ isTopDark, isBottomDark }: Ground) {
  if (!isNative) return;
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  const { Dark, Light, Default } = SystemBarsStyle;
  const styleOn = (isDark: boolean) => (drawsBelowBars ? (isDark ? Dark : Light) : Default);
  await SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isTopDark) });
  await SystemBars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isBottomDark) });
}
