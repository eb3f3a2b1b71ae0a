import { observable, observableRef } from 'mobx';

import { configuration } from '#/provider/api/configuration';
import type { MultipartBody } from '#/shared/api/request-client';
import { type DateRange, daysBetween } from '#/shared/time/calendar';
import { readInstant } from '#/shared/time/read';
import { writeDay } from '#/shared/time/write';
import type { TextKey } from '#/ui/texts';

import type { AdvertisementData } from './advertisement-data';
import { Medium } from './medium';

export const adsTypeList = ['video_promotion', 'profile_promotion'] as const;
type AdsType = (typeof adsTypeList)[number];

/** What customers read whose language has no text of its own. */
const defaultLanguage = { code: 'default', fullName: 'Default' };

interface AdText {
  readonly title: string;
  readonly description: string;
}
const noText: AdText = { title: '', description: '' };

type Problems = Partial<
  Record<'dates' | 'title' | 'description' | 'video' | 'logo' | 'cover', TextKey | undefined>
>;

/** What a provider writes for a new advertisement, or changes in one that exists. */
export class AdvertisementForm {
  @observable accessor adsType: AdsType = 'video_promotion';
  @observableRef accessor dates: DateRange | undefined;
  @observable accessor isReviewChecked = false;
  @observable accessor isRatingChecked = false;
  @observableRef accessor logo = new Medium();
  @observableRef accessor cover = new Medium();
  @observableRef accessor video = new Medium();
  private readonly texts = observable.map<string, AdText>(undefined, { deep: false });

  /** A copy of `existing` takes its place once that one has ended. */
  constructor(
    readonly existing?: AdvertisementData,
    readonly isCopy = false,
  ) {
    const { defaultTitle: title = '', defaultDescription: description = '' } = existing ?? {};
    this.texts.set(this.languages[0].code, { title, description });
    for (const { locale, key, value } of existing?.translations ?? [])
      if (locale && key && locale !== this.languages[0].code) this.write(locale, { [key]: value ?? '' });
    this.reset();
  }

  /** The default comes first. */
  get languages(): [typeof defaultLanguage, ...(typeof defaultLanguage)[]] {
    const configured = (configuration().systemLanguage ?? []).map(({ code = '', fullName = code }) => ({
      code,
      fullName,
    }));
    const [first, ...rest] = configured;
    return first?.fullName === defaultLanguage.fullName ? [first, ...rest] : [defaultLanguage, ...configured];
  }

  textIn(code: string) {
    return this.texts.get(code) ?? noText;
  }

  write(code: string, change: Partial<AdText>) {
    this.texts.set(code, { ...this.textIn(code), ...change });
  }

  /** Back to how it began. What was written stays. */
  reset() {
    this.dispose();
    const { existing: old = {} } = this;
    const [start, end] = [readInstant(old.startDate), readInstant(old.endDate)];
    this.dates = start && end && { start, end };
    this.adsType = adsTypeList.find((type) => type === old.type) ?? 'video_promotion';
    this.isReviewChecked = old.providerReview ?? false;
    this.isRatingChecked = old.providerRating ?? false;
    this.logo = new Medium(old.providerProfileImageFullPath);
    this.cover = new Medium(old.providerCoverImageFullPath);
    this.video = new Medium(old.promotionalVideoFullPath);
  }

  get isVideo() {
    return this.adsType === 'video_promotion';
  }

  /** What is missing or wrong, by where it stands. */
  get problems(): Problems {
    const { title, description } = this.textIn(this.languages[0].code);
    const { dates, isVideo } = this;
    const isPast = dates && daysBetween(new Date(), dates.start) < 0;
    return {
      dates: !dates ? 'enter_validation' : isPast ? 'enter_a_valid_date_range' : undefined,
      title: title.trim() ? undefined : 'enter_title',
      description: description.trim() ? undefined : 'enter_description',
      video: isVideo && !this.video.address ? 'enter_video' : undefined,
      logo: !isVideo && !this.logo.address ? 'provide_image_logo' : undefined,
      cover: !isVideo && !this.cover.address ? 'enter_cover_image' : undefined,
    };
  }

  get isComplete() {
    return Object.values(this.problems).every((problem) => problem === undefined);
  }

  get fields() {
    const { dates } = this;
    const fields: Record<string, string> = {
      type: this.adsType,
      start_date: dates ? writeDay(dates.start) : '',
      end_date: dates ? writeDay(dates.end) : '',
      review: this.isReviewChecked ? '1' : '0',
      rating: this.isRatingChecked ? '1' : '0',
    };
    for (const [index, { code }] of this.languages.entries()) {
      const { title, description } = this.textIn(code);
      fields[`title[${index}]`] = title.trim();
      fields[`description[${index}]`] = description.trim();
      fields[`lang[${index}]`] = code;
    }
    return fields;
  }

  /** What the server doesn't have yet. */
  get files(): MultipartBody[] {
    const media = this.isVideo
      ? { video_attachment: this.video }
      : { profile_image: this.logo, cover_image: this.cover };
    return Object.entries(media).flatMap(([key, { picked }]) => (picked ? [{ key, file: picked }] : []));
  }

  /** Lets go of the files. */
  dispose() {
    for (const medium of [this.logo, this.cover, this.video]) if (medium.picked) medium.clear();
  }
}
