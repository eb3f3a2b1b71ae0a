import { observable } from 'mobx';

import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { record, text } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';

const Channel = record({ id: text });

interface Partner {
  /** The other's account. */
  id: string;
  name: string;
  image?: string | undefined;
  phone?: string | undefined;
  userType?: string;
  /** Stands in the field already, ready to be sent. */
  draft?: string;
}

export class ConversationController {
  /** While a conversation is being opened. */
  @observable accessor isCreating = false;

  /** Opens the conversation with somebody, a new one if there is none; `bookingId` says what it is about. */
  async createChannel({ id, name, image = '', phone = '', userType = '', draft }: Partner, bookingId = '') {
    if (this.isCreating) return;
    this.isCreating = true;
    const answer = await side().client().postData(`${side().api}/chat/create-channel`, {
      to_user: id,
      reference_id: bookingId,
      reference_type: 'booking_id',
    });
    this.isCreating = false;
    const channelId = Channel.fromJson(answer.content).id;
    if (succeeded(answer) && channelId)
      navigator.to(side().links.chat({ channelId, name, image, phone, userType, draft }));
    else ApiChecker.checkApi(answer);
  }
}
