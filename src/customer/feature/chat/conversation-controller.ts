/*
 * Asks the server for a conversation with a partner and opens the chat page once a channel id
 * comes back. The partner's name, picture and phone aren't sent to the server but passed on to the
 * chat page through the route.
 */
import { observable } from 'mobx';

import { ApiChecker } from '#/customer/api/api-checker';
import { ApiClient } from '#/customer/api/api-client';
import { RouteHelper } from '#/customer/route-helper';
import { succeeded } from '#/shared/api/answer';
import { record, text } from '#/shared/records/record';
import { navigator } from '#/ui/navigator';
import { find, register } from '#/ui/registry';

const Channel = record({ id: text });

interface Partner {
  /** The other's account. */
  id: string;
  /**
   * This and the fields below only supply the chat page; a missing one goes into the route as an
   * empty string.
   */
  name: string;
  image?: string | undefined;
  phone?: string | undefined;
  userType?: string;
}

export class ConversationController {
  /** While a conversation is being opened. */
  @observable accessor isCreating = false;

  constructor(private readonly apiClient: ApiClient) {}

  /** Opens the conversation with somebody, a new one if there is none; `bookingId` says what it is about. */
  async createChannel({ id, name, image = '', phone = '', userType = '' }: Partner, bookingId = '') {
    // The flag is set before the first `await`, so a second tap returns here instead of sending
    // another request.
    if (this.isCreating) return;
    this.isCreating = true;
    const answer = await this.apiClient.postData('/api/v1/customer/chat/create-channel', {
      to_user: id,
      reference_id: bookingId,
      reference_type: 'booking_id',
    });
    this.isCreating = false;
    // An answer counts only if it succeeded and has an id, since the chat page can't be addressed
    // without one. Anything else goes to `ApiChecker`.
    const channelID = Channel.fromJson(answer.content).id;
    if (succeeded(answer) && channelID)
      navigator.to(RouteHelper.getChatScreenRoute({ channelID, name, image, phone, userType }));
    else ApiChecker.checkApi(answer);
  }
}

register(ConversationController, () => new ConversationController(find(ApiClient)));
