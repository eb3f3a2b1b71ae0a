import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useRef, useState } from 'react';

import { AuthScreen } from '#/mode/auth-screen';
import { pages } from '#/provider/pages';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { Loaded } from '#/shared/api/loaded';
import { refusalsIn, useRefusals } from '#/shared/form/refusals';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { digits, t } from '#/ui/texts';

import { JoinForm } from './join-form';
import { stepViews } from './join-steps';

/** The application of a business that is new here, in a few short steps. */
export default observer(function JoinScreen() {
  const [place, setPlace] = useState(0);
  const back = () => {
    if (place > 0) setPlace(place - 1);
    return place > 0;
  };
  return (
    <AuthScreen title={t('apply_as_a_business')} onBack={back}>
      {/* What it asks is the business's choice. */}
      <Loaded load={side().settings().configuration}>
        {() => <Steps place={place} onPlace={setPlace} />}
      </Loaded>
    </AuthScreen>
  );
});

interface StepsProps {
  place: number;
  onPlace: (place: number) => void;
}

const Steps = observer(function Steps({ place, onPlace }: StepsProps) {
  const element = useRef<HTMLFormElement>(null);
  const [form] = useState(() => new JoinForm());
  /** The last step that was tried; those before it are complete. */
  const [tried, setTried] = useState(-1);
  const [busy, setBusy] = useState(false);
  const refusals = useRefusals(form.business.contact);
  const { steps } = form;
  const step = steps[place] ?? 'business';
  const { title, view } = stepViews[step];

  useEffect(() => void form.business.loadZones(), [form]);
  useEffect(() => {
    element.current?.closest('[data-page]')?.scrollTo(0, 0);
  }, [place]);

  const send = async () => {
    setBusy(true);
    const answer = await form.send();
    setBusy(false);
    if (succeeded(answer, 'registration_200')) {
      navigator.replaceAll(pages.signIn({}));
      showMessage(t('application_sent'), { type: 'success', seconds: 6 });
      return;
    }
    ApiChecker.checkApi(answer);
    const refused = refusalsIn(answer);
    refusals.keep(refused);
    if (refused.phone || refused.email) onPlace(steps.indexOf('contact'));
  };
  const goOn = (event: FormEvent) => {
    event.preventDefault();
    if (busy) return;
    if (!form.isComplete(step)) {
      setTried(place);
      focusFirstError(element.current);
    } else if (place === steps.length - 1) void send();
    else onPlace(place + 1);
  };

  return (
    <form ref={element} noValidate onSubmit={goOn} className="flex flex-col gap-4">
      <div>
        <p className="text-hint text-small">
          {t('step_of', { step: digits(place + 1), steps: digits(steps.length) })}
        </p>
        <h2 className="text-over-large leading-snug font-bold">{t(title)}</h2>
        <div className="mt-3 flex gap-1.5" aria-hidden>
          {steps.map((each, at) => (
            <span key={each} className={`h-1 flex-1 rounded-full ${at <= place ? 'bg-accent' : 'bg-line'}`} />
          ))}
        </div>
      </div>
      {view({ form, checked: tried >= place, refused: refusals.of })}
      <Button type="submit" wide busy={busy} className="mt-2">
        {t(place === steps.length - 1 ? 'send_application' : 'next_step')}
      </Button>
    </form>
  );
});
