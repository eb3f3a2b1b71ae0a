import { observableRef } from 'mobx';

import { clock } from '#/platform/clock';
import type { UploadWatch } from '#/platform/upload';
import { configuration } from '#/provider/api/configuration';
import type { NewEntry } from '#/shared/api/new-entry';
import type { MultipartBody } from '#/shared/api/request-client';
import { haveArrived } from '#/shared/files/have-arrived';
import type { Writable } from '#/shared/form/draft';
import { readInDhaka } from '#/shared/time/read';
import { writeDay } from '#/shared/time/write';
import type { TextKey } from '#/ui/texts';

import type { AdvertisementData } from './advertisement-data';

export const adsTypeList = ['video_promotion', 'profile_promotion'] as const;

/** Language option whose text customers see if there is no translation into their own language. */
const defaultLanguage = { code: 'default', fullName: 'Default' };

interface AdText {
  readonly title: string;
  readonly description: string;
}
const noText: AdText = { title: '', description: '' };

type Problems = Partial<
  Record<'dates' | 'title' | 'description' | 'video' | 'logo' | 'cover', TextKey | undefined>
>;

/** A picture or video: the URL of the stored file, or a newly picked file. */
export type Medium = File | string | undefined;

/** Returns the language options: first the one for the default text, then those from Morvane's settings. */
function configuredLanguages(): [typeof defaultLanguage, ...(typeof defaultLanguage)[]] {
  const configured = (configuration().systemLanguage ?? []).map(({ code = '', fullName = code }) => ({
    code,
    fullName,
  }));
  const [first, ...rest] = configured;
  return first?.fullName === defaultLanguage.fullName ? [first, ...rest] : [defaultLanguage, ...configured];
}

const dayOf = (date: string | undefined) => {
  const moment = readInDhaka(date);
  return moment && writeDay(moment);
};

function begin(old: AdvertisementData) {
  const [start, end] = [dayOf(old.startDate), dayOf(old.endDate)];
  return {
    adsType: adsTypeList.find((type) => type === old.type) ?? 'video_promotion',
    /** First and last day, such as "2025-03-05". */
    dates: start && end ? { start, end } : undefined,
    review: old.providerReview ?? false,
    rating: old.providerRating ?? false,
    logo: old.providerProfileImageFullPath as Medium,
    cover: old.providerCoverImageFullPath as Medium,
    video: old.promotionalVideoFullPath as Medium,
  };
}

function textsOf(
  { defaultTitle: title = '', defaultDescription: description = '', translations = [] }: AdvertisementData,
  main: string,
) {
  const texts: Record<string, AdText> = { [main]: { title, description } };
  for (const { locale, key, value } of translations)
    if (locale && key && locale !== main) texts[locale] = { ...noText, ...texts[locale], [key]: value ?? '' };
  return texts as Readonly<typeof texts>;
}

export interface Sent {
  fields: Record<string, string>;
  files: readonly MultipartBody[];
  watch: UploadWatch;
}

export class AdvertisementForm implements Writable {
  /** A getter, because Morvane's settings may be loaded after the page has opened. */
  get languages() {
    return configuredLanguages();
  }
  /** Request that creates a new advertisement. A retry doesn't create a second one. */
  entry: NewEntry<AdvertisementData, Sent> | undefined;
  @observableRef accessor values: ReturnType<typeof begin>;
  /** Titles and descriptions by language code. */
  @observableRef accessor texts: Readonly<Record<string, AdText>>;

  /** With `isCopy`, the form submits an ended advertisement once more, instead of changing it. */
  constructor(
    readonly existing?: AdvertisementData,
    readonly isCopy = false,
  ) {
    this.values = begin(existing ?? {});
    this.texts = textsOf(existing ?? {}, this.languages[0].code);
  }

  textIn(code: string) {
    return this.texts[code] ?? noText;
  }

  writeText(code: string, change: Partial<AdText>) {
    this.texts = { ...this.texts, [code]: { ...this.textIn(code), ...change } };
  }

  write(change: Partial<ReturnType<typeof begin>>) {
    this.values = { ...this.values, ...change };
  }

  get written() {
    return { ...this.values, texts: this.texts };
  }

  restore({ texts, ...changes }: Partial<AdvertisementForm['written']>) {
    this.write(changes);
    this.texts = { ...this.texts, ...texts };
  }

  /** Resets all fields except the texts. */
  reset() {
    this.values = begin(this.existing ?? {});
  }

  get isVideo() {
    return this.values.adsType === 'video_promotion';
  }

  /** Errors by field, as keys of translated texts. */
  get problems(): Problems {
    const { title, description } = this.textIn(this.languages[0].code);
    const { isVideo } = this;
    const { dates, video, logo, cover } = this.values;
    const isPast = dates && dates.start < writeDay(clock.now);
    return {
      dates: !dates ? 'enter_validation' : isPast ? 'enter_a_valid_date_range' : undefined,
      title: title.trim() ? undefined : 'enter_title',
      description: description.trim() ? undefined : 'enter_description',
      video: isVideo && !video ? 'enter_video' : undefined,
      logo: !isVideo && !logo ? 'provide_image_logo' : undefined,
      cover: !isVideo && !cover ? 'enter_cover_image' : undefined,
    };
  }

  get isComplete() {
    return Object.values(this.problems).every((problem) => problem === undefined);
  }

  get fields() {
    const { adsType, dates, review, rating } = this.values;
    const fields: Record<string, string> = {
      type: adsType,
      start_date: dates?.start ?? '',
      end_date: dates?.end ?? '',
      review: review ? '1' : '0',
      rating: rating ? '1' : '0',
    };
    for (const [index, { code }] of this.languages.entries()) {
      const { title, description } = this.textIn(code);
      fields[`title[${index}]`] = title.trim();
      fields[`description[${index}]`] = description.trim();
      fields[`lang[${index}]`] = code;
    }
    return fields;
  }

  private get media() {
    const { logo, cover, video } = this.values;
    return this.isVideo ? { video_attachment: video } : { profile_image: logo, cover_image: cover };
  }

  get files(): MultipartBody[] {
    return Object.entries(this.media).flatMap(([key, file]) => (file instanceof File ? [{ key, file }] : []));
  }

  /** Whether the server has saved this form. `existing` is the advertisement as the server has it now. */
  isIn(existing: AdvertisementData) {
    const [before, now] = [new AdvertisementForm(this.existing), new AdvertisementForm(existing)].map(
      ({ values: { logo, cover, video } }) =>
        (this.isVideo ? [video] : [logo, cover]).filter((one) => typeof one === 'string'),
    );
    const wanted = Object.values(this.media).filter((one) => one !== undefined);
    return (
      JSON.stringify(new AdvertisementForm(existing).fields) === JSON.stringify(this.fields) &&
      haveArrived(wanted, before ?? [], now ?? [])
    );
  }
}
