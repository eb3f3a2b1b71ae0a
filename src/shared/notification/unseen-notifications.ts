import { observable } from 'mobx';

import { preferences } from '#/platform/preferences';
import { succeeded } from '#/shared/api/answer';
import { follow } from '#/shared/news/follow';
import { integer, record } from '#/shared/records/record';
import { seenNotificationsKey } from '#/shared/session/account';
import { side } from '#/shared/side/side';

const Page = record({ total: integer });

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
    // Read the stored number again, since another tab may have shown the notifications meanwhile.
    this.seen = preferences.number(seenNotificationsKey);
    this.total = total ?? 0;
    if (total === undefined) return;
    // After a sign-in, or if notifications were deleted, mark all as seen.
    if (this.seen === undefined || this.seen > total) this.markSeen(total);
  }

  /** Marks all notifications as seen. Called when their list is opened. */
  markSeen(total: number) {
    this.total = this.seen = total;
    preferences.set(seenNotificationsKey, total);
  }

  dispose() {
    this.stopFollowing();
  }
}
