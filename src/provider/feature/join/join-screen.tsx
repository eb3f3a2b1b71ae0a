/*
 * Leads an applicant through the steps of a JoinForm and sends it at the end. JoinScreen waits for
 * the settings and the draft, and handles going back; Steps shows the current step and handles
 * going on. Both move by changing the form's place, which the draft can restore. A refused
 * contact, found after the contact step or on sending, takes the user back to the step where it
 * was typed.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { AuthScreen } from '#/mode/auth-screen';
import { modeController } from '#/mode/mode-controller';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { useReopenAfterRestart } from '#/shared/auth/use-way-back';
import type { Draft } from '#/shared/form/draft';
import { EarlierText } from '#/shared/form/earlier-text';
import { refusalsIn, useRefusals } from '#/shared/form/refusals';
import { useDraft } from '#/shared/form/use-draft';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';
import { useStep } from '#/ui/use-step';

import { JoinForm } from './join-form';
import { stepViews } from './join-steps';

/** Form in several steps, with which a new business applies to Morvane. */
export default observer(function JoinScreen() {
  const settings = side().settings();
  // Wait for Morvane's settings, which contain additional questions for the form.
  const draft = useDraft('application', async () => {
    // JoinForm fixes its list of steps when it is created, so questions that arrive later would
    // get no step.
    await settings.untilConfigured();
    return new JoinForm();
  });
  useReopenAfterRestart();
  const back = () => {
    const form = draft.form.value;
    // False means that no step was left: the form isn't loaded yet or is at its first step, place
    // 0.
    if (!form?.place) return false;
    form.place--;
    return true;
  };
  return (
    <AuthScreen title={t('apply_as_a_business')} onBack={back}>
      <Loaded load={settings.configuration}>
        {() => <Loaded load={draft.form}>{(form) => <Steps draft={draft} form={form} />}</Loaded>}
      </Loaded>
    </AuthScreen>
  );
});

const Steps = observer(function Steps({ draft, form }: { draft: Draft<JoinForm>; form: JoinForm }) {
  /** Index of the last step that the user tried to complete. The steps before it are complete. */
  const [tried, setTried] = useState(-1);
  // Keeps the place of the first render, so that the note about earlier text appears on that step
  // alone and doesn't follow the user.
  const [begun] = useState(form.place);
  const refusals = useRefusals(form.business.contact);
  const { steps, place } = form;
  // The fallback covers an index outside the list, which the type of an array access has to allow
  // for.
  const step = steps[place] ?? 'business';
  const { title, view } = stepViews[step];
  const head = useStep(place);

  useEffect(() => void form.business.loadZones(), [form]);

  /** Shows which contact details were refused, and offers to sign in with the account that they belong to. */
  const refuse = async (refused: ReturnType<typeof refusalsIn>) => {
    refusals.keep(refused);
    // Other refusals don't concern the contact, so the caller may go on.
    if (!refused.phone && !refused.email) return false;
    // If the business and the person share their contact details, these were typed in the
    // 'business' step, so that is where they can be corrected.
    form.place = steps.indexOf(form.business.values.sameContact ? 'business' : 'contact');
    const signsIn = await confirm({
      title: t('you_have_an_account'),
      description: t('apply_with_your_account'),
      yes: t('sign_in'),
      no: t('use_another_contact'),
    });
    if (signsIn) modeController.enterMode('customer', { signIn: true, forProvider: true });
    return true;
  };
  const goOn = async () => {
    // Errors show while tried >= place. After a failed try at place 1, the steps 0 and 1 show
    // theirs, but step 2 starts without any until it is tried itself.
    if (!form.isComplete(step)) return setTried(place);
    // Taken before the first wait, because afterwards the navigator may already be at another
    // page.
    const { here } = navigator;
    // Asks before the later steps are filled in, so a contact that already has an account is
    // noticed early.
    if (step === 'contact' && (await refuse(await form.checkContact()))) return;
    // The user may have left during the request; the form must then neither move on nor be sent.
    if (here.isLeft) return;
    if (place < steps.length - 1) {
      form.place++;
      return;
    }
    // Checks again whether the page was left, as sending takes time too; otherwise the user would
    // be pulled from another page to the sign-in.
    const end = () => {
      if (here.isLeft) return;
      navigator.replaceAll(pages.signIn({}));
      showMessage(t('application_sent'), { type: 'success', seconds: 6 });
    };
    // The earlier form comes from the draft and goes on to send, which can then recognise by a
    // sign-in that a former attempt has arrived. The refusal isn't waited for, because it asks the
    // user a question.
    await draft.save((_, earlier) => form.send((answer) => void refuse(refusalsIn(answer)), earlier), end);
  };

  return (
    <Form send={goOn} className="flex flex-col gap-4">
      <div ref={head}>
        <p className="text-hint text-small">{t('step_of', { step: place + 1, steps: steps.length })}</p>
        <h2 tabIndex={-1} className="text-over-large leading-snug font-bold">
          {t(title)}
        </h2>
        <div className="mt-3 flex gap-1.5" aria-hidden>
          {steps.map((each, at) => (
            <span key={each} className={`h-1 flex-1 rounded-full ${at <= place ? 'bg-accent' : 'bg-line'}`} />
          ))}
        </div>
      </div>
      {place === begun && <EarlierText draft={draft} />}
      {view({ form, checked: tried >= place, refused: refusals.of })}
      <Button type="submit" wide className="mt-2">
        {t(place === steps.length - 1 ? 'send_application' : 'next_step')}
      </Button>
    </Form>
  );
});
