import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import type { Answer } from '#/shared/api/answer';
import { askForOne, ReadFailure } from '#/shared/api/ask';
import type { ChangeOptions, Outcome } from '#/shared/api/change';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { DraftForm } from '#/shared/form/draft-form';
import { useFresh } from '#/shared/news/use-fresh';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';

import { type RecordForm, type Records, useRecord } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { type PricedForm, saveAndTotal } from './priced-form';

export interface FormScreenProps {
  id?: string;
  /** Id of the customer for a new job or invoice. */
  customerId?: string;
}

interface Priced {
  readonly id?: string | undefined;
  readonly customer?: CrmCustomer | undefined;
}

interface PricedFormScreenProps<
  T extends Priced,
  Form extends PricedForm & RecordForm,
> extends FormScreenProps {
  title: string;
  kind: () => Records<T, Form>;
  /**
   * Corrects the form after the server has refused it, so that it is sent again. Returns the options for that
   * request, such as its success message, or `undefined` if the form can't be corrected.
   */
  mend?: (refusal: Answer, form: Form) => Promise<ChangeOptions | undefined> | undefined;
  /** Returns the URL of the page for a record that was just created. */
  pageOf: (id: string) => string;
  children: (form: Form, checked: boolean) => ReactNode;
}

async function withCustomer(customerId: string | undefined) {
  if (!customerId) return {};
  const customer = await askForOne(find(PvCrmRepo).getCustomer(customerId), CrmCustomer.read);
  return customer instanceof ReadFailure ? customer : { customer: customer ?? undefined };
}

/** Form page for a job or an invoice. */
export const PricedFormScreen = observer(function PricedFormScreen<
  T extends Priced,
  Form extends PricedForm & RecordForm,
>({ title, kind, id, customerId, mend, pageOf, children }: PricedFormScreenProps<T, Form>) {
  const page = useLayer();
  const { draft, writing, save } = useRecord(kind, {
    id,
    about: `for ${customerId ?? ''}`,
    first: () => withCustomer(customerId) as Promise<T | ReadFailure>,
  });
  // Updates the form if the record has changed on the server, so that the save button shows the right total.
  useFresh(() => id && draft.follow(), ['crm']);
  const send = async (form: Form, earlier?: Form, how?: ChangeOptions): Promise<Outcome> => {
    let again: Promise<ChangeOptions | undefined> | undefined;
    const outcome = await save(form, earlier, {
      refused: (answer) => (again = mend?.(answer, form)),
      ...how,
    });
    const next = await again;
    return next ? send(form, earlier, next) : outcome;
  };
  const leave = () => {
    if (!id && writing.savedId && navigator.topPage === page) navigator.replace(pageOf(writing.savedId));
    else page.close();
  };
  return (
    <Screen bare width={720} title={title}>
      <DraftForm
        draft={draft}
        send={(form, earlier) => send(form, earlier)}
        leave={leave}
        button={saveAndTotal(draft.form.value)}
        isComplete={({ isComplete }) => isComplete}
      >
        {children}
      </DraftForm>
    </Screen>
  );
}) as <T extends Priced, Form extends PricedForm & RecordForm>(
  props: PricedFormScreenProps<T, Form>,
) => ReactNode;
