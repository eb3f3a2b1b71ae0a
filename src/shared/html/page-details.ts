import { type Ask, Load } from '#/shared/api/load';
import { flag01, type Of, readOnly, record, text } from '#/shared/records/record';

/** A page that Morvane's staff publish, such as the privacy policy. */
export const PageDetailsModel = record({
  id: text,
  pageKey: text,
  title: text,
  /** Text of the page, as HTML. */
  content: text,
  imageFullPath: readOnly(text),
  isActive: flag01,
  isDefault: flag01,
  createdAt: text,
  updatedAt: text,
});
export type PageDetailsModel = Of<typeof PageDetailsModel>;

/**
 * Morvane's published texts by their keys. Each text is loaded separately, so a late response can't appear
 * under another title.
 */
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
