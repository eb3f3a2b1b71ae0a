import type { PushMessage } from '#/platform/push';
import type { RealtimeEvent } from '#/shared/realtime/realtime-event';
import { register } from '#/ui/registry';

import type { Role } from './opening';

export interface PushHandlers {
  /** A message that arrived while this role's app runs. */
  onMessage(message: PushMessage): void;
  /** A notification was tapped, whichever way it was shown. */
  onOpened(message: PushMessage): void;
  /** The service zone that the role's user is in. */
  zone(): string | undefined;
}

/** What the role app that runs has registered with the shell; it goes when that app is left. */
export class RunningRole {
  role: Role | undefined;
  push: PushHandlers | undefined;
  onEvent: ((event: RealtimeEvent) => void) | undefined;
}

register(RunningRole, { keepAtSignOut: true });
