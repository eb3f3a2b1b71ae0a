/** True in the Android app: only its web view has this bridge. */
export const isNative = 'androidBridge' in globalThis;

interface Bridge {
  Capacitor?: { PluginHeaders?: readonly { name: string }[] };
}

/**
 * Returns whether the Android app has started a plugin. In builds without Firebase settings, the Firebase
 * plugins don't start.
 */
export const hasPlugin = (name: string) =>
  Boolean((globalThis as Bridge).Capacitor?.PluginHeaders?.some((plugin) => plugin.name === name));

/** Version of Chrome or of Android's web view. `Infinity` in other browsers, so that they count as new. */
export const chromeVersion = Number(/Chrome\/(\d+)/.exec(globalThis.navigator?.userAgent)?.[1] ?? Infinity);

/** True if an Android app has opened this page in a web view, as Morvane's app does with payment pages. */
export const isAboveApp = !isNative && /; wv\)/.test(globalThis.navigator?.userAgent);

/** Returns a plugin of the Android app. Loads Capacitor only when it is needed. */
export async function nativePlugin<Plugin>(name: string): Promise<Plugin> {
  const { registerPlugin } = await import('@capacitor/core');
  // A plugin has a function for every name, even `then`. Hide `then`, or `await` would take the plugin for a
  // promise that never settles.
  const plugin = registerPlugin<object>(name);
  return new Proxy(plugin, {
    get: (target, key) => (key === 'then' ? undefined : Reflect.get(target, key)),
  }) as Plugin;
}
