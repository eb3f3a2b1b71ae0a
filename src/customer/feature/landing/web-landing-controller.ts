/*
 * Loads the content of the web site's first page and holds it for the components that show it. The
 * records describe the answer, the repository fetches it from a given source, and
 * `webLandingContent` keeps the result once `getWebLandingContent` has been called. `texts` is
 * derived from that result on reading.
 */
import { observable } from 'mobx';

import { SocialMedia } from '#/customer/api/config-model';
import { Load } from '#/shared/api/load';
import { as, many, type Of, record, text } from '#/shared/records/record';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find } from '#/ui/registry';

export const TextContent = record({ key: text, value: text });

export const Testimonial = record({
  id: text,
  name: text,
  designation: text,
  review: text,
  image: text,
  imageFullPath: text,
});
/**
 * Shares its name with the record above. TypeScript keeps types and values apart, so one import
 * brings both.
 */
export type Testimonial = Of<typeof Testimonial>;

/** Texts and pictures of the web site's first page. */
export const WebLandingContent = record({
  topImage1: as('top_image_1', text),
  topImage2: as('top_image_2', text),
  topImage3: as('top_image_3', text),
  topImage4: as('top_image_4', text),
  supportSectionImage: text,
  downloadSectionImage: text,
  featureSectionImage: text,
  textContent: many(TextContent),
  testimonial: many(Testimonial),
  socialMedia: many(SocialMedia),
});
export type WebLandingContent = Of<typeof WebLandingContent>;

export class WebLandingRepo extends DataSyncRepo {
  getWebLandingContents(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/landing/contents', source);
  }
}

export class WebLandingController {
  readonly webLandingContent = new Load<WebLandingContent>();
  /** Index of the testimonial that is shown. */
  @observable accessor currentIndex = 0;
  private readonly repo = find(WebLandingRepo);

  getWebLandingContent() {
    return this.webLandingContent.from(
      DataSyncHelper.ask((source) => this.repo.getWebLandingContents(source), WebLandingContent.read),
    );
  }

  /**
   * An arrow function, so it keeps its `this` when a component destructures it or passes it as a
   * handler. It accepts any number; `TestimonialWidget` limits the index to its list.
   */
  setCurrentIndex = (index: number) => {
    this.currentIndex = index;
  };

  /** Texts by their keys. Empty texts become undefined. */
  get texts(): Readonly<Record<string, string | undefined>> {
    // Before the content is there, the result is an empty object, and looking up a text gives
    // undefined instead of failing.
    const entries = this.webLandingContent.value?.textContent ?? [];
    // A value of spaces trims to an empty string and so becomes undefined, which lets callers test
    // a text by its truth. If a key occurs twice, the later entry wins.
    return Object.fromEntries(entries.map(({ key = '', value }) => [key, value?.trim() || undefined]));
  }
}
