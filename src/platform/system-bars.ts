import { chromeVersion, isNative } from './device';

interface Ground {
  isTopDark: boolean;
  isBottomDark: boolean;
}

/** True if the app draws behind Android's system bars. Else they have Android's own background. */
const drawsBelowBars = chromeVersion >= 140;

/** Makes the clock and icons in Android's system bars readable on the app's colours behind them. */
export async function matchSystemBars({ isTopDark, isBottomDark }: Ground) {
  if (!isNative) return;
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  const { Dark, Light, Default } = SystemBarsStyle;
  const styleOn = (isDark: boolean) => (drawsBelowBars ? (isDark ? Dark : Light) : Default);
  await SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: styleOn(isTopDark) });
  await SystemBars.setStyle({ bar: SystemBarType.NavigationBar, style: styleOn(isBottomDark) });
}
