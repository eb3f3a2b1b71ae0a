/*
 * Renders a round plus button that opens the service center for one service, passing on the
 * provider if there is one.
 */
import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { openServiceCenter } from '#/customer/feature/cart/service-center-dialog';
import type { ProviderData } from '#/shared/provider/provider-model';
import type { Service } from '#/shared/service/service-model';
import { t } from '#/ui/texts';

interface AddServiceProps {
  service: Service;
  provider?: ProviderData | undefined;
}

/**
 * The button is larger than the circle it shows, which makes it easier to hit. The plus is hidden
 * from screen readers, so the label names the action and the service.
 */
export const AddServiceButton = observer(function AddServiceButton({ service, provider }: AddServiceProps) {
  return (
    <button
      type="button"
      aria-label={`${t('add_to_cart')}: ${service.name ?? ''}`}
      onClick={() => openServiceCenter({ service, provider })}
      className="relative z-1 -me-2 -mb-2 grid size-11 shrink-0 place-items-center rounded-full"
    >
      <span className="tinted grid size-9 place-items-center rounded-full [--tint:var(--accent)]">
        <Plus size={18} aria-hidden />
      </span>
    </button>
  );
});
