import { type Ask, Load } from '#/shared/api/load';
import { flag01, type Of, readOnly, record, text } from '#/shared/records/record';

/** One of the texts that the business publishes. */
export const PageDetailsModel = record({
  id: text,
  pageKey: text,
  title: text,
  /** HTML. */
  content: text,
  imageFullPath: readOnly(text),
  isActive: flag01,
  isDefault: flag01,
  createdAt: text,
  updatedAt: text,
});
export type PageDetailsModel = Of<typeof PageDetailsModel>;

/** The business's pages, each under its own key, so that a late answer never shows under another's title. */
export class BusinessPages {
  private readonly pages = new Map<string, Load<PageDetailsModel>>();

  constructor(private readonly ask: (key: string) => Ask<PageDetailsModel>) {}

  pageDetails(key: string) {
    const known = this.pages.get(key) ?? new Load<PageDetailsModel>();
    this.pages.set(key, known);
    return known;
  }

  getPagesContent(key: string) {
    return this.pageDetails(key).from(this.ask(key));
  }
}
