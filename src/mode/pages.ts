import { businessText } from '#/shared/html/business-text';
import { HtmlType } from '#/shared/html/html-type';
import { imagePages } from '#/shared/images/image-pages';
import { as, text } from '#/shared/records/record';
import { morvaneSession } from '#/shared/session/session';
import { type Guard, guarded, needed, page } from '#/ui/page';

/** Nearly all pages of providers and servicemen are for those who are signed in. */
export const forWorkers: Guard = () => (morvaneSession.isLoggedIn ? undefined : '/sign-in');

/** Signing in is nothing for those who are signed in. */
export const forGuests: Guard = () => (morvaneSession.isLoggedIn ? '/' : undefined);

interface Differences {
  chats: Guard;
  notifications: Guard;
  textScreen?: typeof businessText;
}

/** The pages that the apps of all roles have, with what differs between them: who may open some, and how texts show. */
export const sharedPages = ({ chats, notifications, textScreen = businessText }: Differences) => ({
  language: page('/language', { fromPage: text }, () => import('#/shared/language/language-screen')),
  maintenance: page('/maintenance', {}, () => import('./maintenance-screen'), { alone: true }),
  update: page('/update', { update: needed(text) }, () => import('#/shared/start/update-screen'), {
    alone: true,
  }),
  termsAndConditions: page('/terms-and-conditions', {}, textScreen(HtmlType.termsAndCondition)),
  privacyPolicy: page('/privacy-policy', {}, textScreen(HtmlType.privacyPolicy)),
  businessPages: page('/business-pages', { page: text }, () => import('#/shared/html/business-pages-screen')),
  chats: guarded(chats)(
    '/chat-inbox',
    { fromNotification: text },
    () => import('#/shared/chat/conversation-list-screen'),
  ),
  chat: guarded(chats)(
    '/chat-screen',
    { channelId: as('channelID', text), fromNotification: text },
    () => import('#/shared/chat/conversation-details-screen'),
  ),
  notifications: guarded(notifications)(
    '/notification',
    {},
    () => import('#/shared/notification/notification-screen'),
  ),
  ...imagePages,
});
