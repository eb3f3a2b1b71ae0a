import type { PushMessage } from '#/platform/push';
import type { RealtimeEvent } from '#/shared/realtime/realtime-event';
import { register } from '#/ui/registry';

import type { Role } from './opening';

export interface PushHandlers {
  /** Handles a push message that arrives while this role's app runs. */
  onMessage(message: PushMessage): void;
  /** Handles the tap on a notification. */
  onOpened(message: PushMessage): void;
  /** Returns the id of the user's service zone. */
  zone(): string | undefined;
}

/** The running role app, with its callbacks. Deleted when the user leaves that app. */
export class RunningRole {
  role: Role | undefined;
  push: PushHandlers | undefined;
  onEvent: ((event: RealtimeEvent) => void) | undefined;
}

register(RunningRole, { keepAtSignOut: true });
