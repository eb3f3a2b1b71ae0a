import { businessText } from '#/shared/html/business-text';
import { HtmlType } from '#/shared/html/html-type';
import { imagePages } from '#/shared/images/image-pages';
import { as, text } from '#/shared/records/record';
import { morvaneSession } from '#/shared/session/session';
import { type Guard, guarded, needed, page } from '#/ui/page';

/** Guard for pages that providers and servicemen can only open when they are signed in. */
export const forWorkers: Guard = () => (morvaneSession.isLoggedIn ? undefined : '/sign-in');

/** Guard for pages that only open for users who aren't signed in, such as the sign-in. */
export const forGuests: Guard = () => (morvaneSession.isLoggedIn ? '/' : undefined);

interface Differences {
  chats: Guard;
  notifications: Guard;
  textScreen?: typeof businessText;
}

/** Returns the pages that all role apps have. */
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
