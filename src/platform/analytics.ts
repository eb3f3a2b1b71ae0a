/*
 * Passes events to native analytics plugins, each fetched by its service name when a call needs
 * it.
 */
import { isNative, nativePlugin } from './device';

export type AnalyticsService = 'FirebaseAnalytics' | 'FacebookAnalytics' | 'TikTokAnalytics';

interface AnalyticsPlugin {
  start(): Promise<void>;
  logEvent(event: { name: string; params: object }): Promise<void>;
}

/** Analytics services of the Android build. Browsers and tests send no events. */
export const analytics = {
  async start(service: AnalyticsService) {
    // The inner `await` gets the plugin, the outer one its `start`, so a failure of either rejects
    // the caller's promise.
    if (isNative) await (await nativePlugin<AnalyticsPlugin>(service)).start();
  },

  async logEvent(service: AnalyticsService, name: string, params: object) {
    if (isNative) await (await nativePlugin<AnalyticsPlugin>(service)).logEvent({ name, params });
  },
};
