/*
 * Draws an icon, a title and a message above up to two buttons. It keeps no state: the caller
 * supplies the texts and callbacks, and the button back to the customer mode is there in each
 * case.
 */
import type { LucideIcon } from 'lucide-react';

import { Button } from '#/ui/button';

import { gateText } from './gate-texts';

interface ProviderStatusScreenProps {
  icon: LucideIcon;
  title: string;
  message: string;
  /**
   * The extra button needs both this label and `action`. A suspended account passes neither, since
   * trying again wouldn't help.
   */
  actionLabel?: string;
  action?: () => Promise<unknown>;
  onBack: () => void;
}

/** Says why the provider mode can't be entered, and offers what to do next. */
export function ProviderStatusScreen({
  icon: Icon,
  title,
  message,
  actionLabel,
  action,
  onBack,
}: ProviderStatusScreenProps) {
  return (
    <main className="m-auto flex w-full max-w-md flex-col items-center gap-3 px-6 py-10 text-center">
      <Icon size={56} strokeWidth={1.5} className="text-brand mb-2" aria-hidden />
      <h1 className="text-over-large leading-snug font-bold">{title}</h1>
      <p className="text-hint text-default">{message}</p>
      {actionLabel && action && (
        <Button wide onClick={action} className="mt-4">
          {actionLabel}
        </Button>
      )}
      <Button look="plain" onClick={onBack} className={actionLabel ? '' : 'mt-4'}>
        {gateText('Back to Customer mode')}
      </Button>
    </main>
  );
}
