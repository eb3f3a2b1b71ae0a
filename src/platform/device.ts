/** True in the Android app, whose web view has this bridge. */
export const isNative = 'androidBridge' in globalThis;

interface Bridge {
  Capacitor?: { PluginHeaders?: readonly { name: string }[] };
}

/** Whether Android has started a plugin: those of Firebase fail in a build without the settings of its project. */
export const hasPlugin = (name: string) =>
  Boolean((globalThis as Bridge).Capacitor?.PluginHeaders?.some((plugin) => plugin.name === name));

/** The version of Chrome, or of Android's web view; other browsers count as new. */
export const chromeVersion = Number(/Chrome\/(\d+)/.exec(globalThis.navigator?.userAgent)?.[1] ?? Infinity);

/** Whether this is a web page that an Android app shows above itself, as ours does with payment pages. */
export const isAboveApp = !isNative && /; wv\)/.test(globalThis.navigator?.userAgent);

/** A plugin of the Android app. The bridge's code is only fetched where there is one. */
export async function nativePlugin<Plugin>(name: string): Promise<Plugin> {
  const { registerPlugin } = await import('@capacitor/core');
  // A plugin object answers to every name, `then` included, so it must not be the promise's own value.
  const plugin = registerPlugin<object>(name);
  return new Proxy(plugin, {
    get: (target, key) => (key === 'then' ? undefined : Reflect.get(target, key)),
  }) as Plugin;
}
