/** True in the Android app: only its web view has this bridge. */
export const isNative = 'androidBridge' in globalThis;

interface Bridge {
  Capacitor?: { PluginHeaders?: readonly { name: string }[] };
}

/** Returns whether Android has started a plugin. Those of Firebase fail in a build without its settings. */
export const hasPlugin = (name: string) =>
  Boolean((globalThis as Bridge).Capacitor?.PluginHeaders?.some((plugin) => plugin.name === name));

/** Version of Chrome or of Android's web view. Other browsers count as new. */
export const chromeVersion = Number(/Chrome\/(\d+)/.exec(globalThis.navigator?.userAgent)?.[1] ?? Infinity);

/** True on a web page that an Android app shows above itself, as our app does with payment pages. */
export const isAboveApp = !isNative && /; wv\)/.test(globalThis.navigator?.userAgent);

/** Returns a plugin of the Android app. The bridge's code is only loaded when it is needed. */
export async function nativePlugin<Plugin>(name: string): Promise<Plugin> {
  const { registerPlugin } = await import('@capacitor/core');
  // A plugin returns a function for every name, even `then`. A promise that resolves to the plugin would call
  // `then`, and never settle.
  const plugin = registerPlugin<object>(name);
  return new Proxy(plugin, {
    get: (target, key) => (key === 'then' ? undefined : Reflect.get(target, key)),
  }) as Plugin;
}
