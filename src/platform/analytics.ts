import { isNative, nativePlugin } from './device';

/** Services that count what people do in the app. */
export type AnalyticsService = 'FirebaseAnalytics' | 'FacebookAnalytics' | 'TikTokAnalytics';

interface AnalyticsPlugin {
  start(): Promise<void>;
  logEvent(event: { name: string; params: object }): Promise<void>;
}

/** The services that an Android build brings along. A browser and tests report to nobody. */
export const analytics = {
  async start(service: AnalyticsService) {
    if (isNative) await (await nativePlugin<AnalyticsPlugin>(service)).start();
  },

  async logEvent(service: AnalyticsService, name: string, params: object) {
    if (isNative) await (await nativePlugin<AnalyticsPlugin>(service)).logEvent({ name, params });
  },
};
