import { observable } from 'mobx';

import { succeeded } from '#/shared/api/answer';
import { news } from '#/shared/realtime/news';
import { integer, isObject } from '#/shared/records/record';
import { side } from '#/shared/side/side';

/** How many conversations hold something that the user hasn't read. */
export class UnreadMessages {
  @observable accessor count = 0;
  private readonly stopHearing = news.on('chat', () => void this.load());

  async load() {
    const answer = await side().client().getData(`${side().api}/chat/unread-count`);
    if (!succeeded(answer)) return;
    const { content } = answer;
    this.count = integer.read(isObject(content) ? content.count : content) ?? 0;
  }

  dispose() {
    this.stopHearing();
  }
}
