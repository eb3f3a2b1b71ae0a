import { observable } from 'mobx';

import { preferences } from '#/platform/preferences';
import { succeeded } from '#/shared/api/answer';
import { follow } from '#/shared/news/follow';
import { integer, record } from '#/shared/records/record';
import { seenNotificationsKey } from '#/shared/session/account';
import { side } from '#/shared/side/side';

const Page = record({ total: integer });

/** Knows how many notifications somebody who works for the business hasn't seen. */
export class UnseenNotifications {
  @observable private accessor total = 0;
  @observable private accessor seen = preferences.number(seenNotificationsKey);
  private readonly stopFollowing = follow(['notification'], () => this.count());

  get unseen() {
    return Math.max(0, this.total - (this.seen ?? this.total));
  }

  async count() {
    const answer = await side().client().getData(`${side().api}/push-notifications?limit=1&offset=1`);
    if (!succeeded(answer)) return;
    const { total } = Page.fromJson(answer.content);
    // Another tab may have shown them.
    this.seen = preferences.number(seenNotificationsKey);
    this.total = total ?? 0;
    if (total === undefined) return;
    // What there was before they signed in here is no news. Where some were deleted, the next ones are.
    if (this.seen === undefined || this.seen > total) this.markSeen(total);
  }

  /** Called when the list is opened. */
  markSeen(total: number) {
    this.total = this.seen = total;
    preferences.set(seenNotificationsKey, total);
  }

  dispose() {
    this.stopFollowing();
  }
}
