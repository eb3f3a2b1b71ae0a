/*
 * Takes a six-digit one-time code and runs the sending, resending and checking of it through the
 * functions of one-time-codes. The state `sent` ties these together: while it is undefined, the
 * hint is invisible and no code can be submitted. When the form appears, one effect decides
 * whether the given code can still be used or a new one must be sent, and another stores page and
 * session for a restart. A successful answer goes to `onProved`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { StringParser } from '#/shared/form/string-parser';
import { rolePrefix } from '#/shared/session/opening';
import { configuration, waitForConfiguration, side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { CodeField } from '#/ui/fields/code-field';
import { Form } from '#/ui/fields/form';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { richText } from '#/ui/rich-text';
import { digits, t } from '#/ui/texts';
import { useCountdown } from '#/ui/use-countdown';

import { awaitedCode } from './awaited-code';
import { byPhoneService, checkCode, sendCode, type SentCode } from './one-time-codes';
import { unsentCode } from './unsent-code';

interface CodeFormProps {
  picture: string;
  /**
   * Its `use` and `identity` are read at every render, but its `session` counts only when the form
   * first appears. Codes sent later live in the state `sent`.
   */
  code: SentCode;
  /** Called when the server has accepted the code. The response may contain a token. */
  onProved: (answer: Answer, sent: SentCode, code: string) => unknown;
}

const length = 6;

/** Form for the one-time code that was sent to a phone number or e-mail address. */
export const CodeForm = observer(function CodeForm({ picture, code: first, onProved }: CodeFormProps) {
  const { appEnvironment, otpResendTime = 60 } = configuration();
  const { use, identity } = first;
  const layer = useLayer();
  // Must be built the same way at each start, because it is compared with the page that
  // `awaitedCode` has stored.
  const page = rolePrefix[side().role] + (layer.address ?? '');
  // A noted unsent code leaves this undefined, so the effect below sends one. After a restart,
  // `first` may lack its session; the stored one is taken if it belongs to the same page. After
  // ten minutes `awaitedCode.read` returns no page, so the comparison fails and `first` stays as
  // it is.
  const [sent, setSent] = useState(() => {
    if (unsentCode.isNoted) return undefined;
    const before = awaitedCode.read();
    return first.session === undefined && before.page === page
      ? { ...first, session: before.session }
      : first;
  });
  const [code, setCode] = useState('');
  const [wrong, setWrong] = useState(false);
  const [isSending, setSending] = useState(false);
  const [left, restart] = useCountdown(otpResendTime, { begun: Boolean(sent) });
  const field = useRef<HTMLInputElement>(null);
  /**
   * Whether the server may have accepted `code` already although its response was lost. A code works only
   * once.
   */
  const mayBeUsed = useRef(false);

  const write = (digits: string) => {
    setCode(digits);
    setWrong(false);
  };
  // With `again`, the new code goes the way of the earlier one: by the phone service if that had a
  // session, otherwise by the server. If sending fails, `sent` and the typed digits stay and the
  // countdown isn't restarted.
  const send = async (again?: SentCode) => {
    setSending(true);
    const next = await sendCode(use, identity, { again });
    mayBeUsed.current = false;
    setSending(false);
    if (!next) return;
    setSent(next);
    write('');
    field.current?.focus();
    restart();
    if (again) showMessage(t('resend_code_successful'), { type: 'success' });
  };
  // The cleanup also runs whenever `sent` changes. The stored entry is dropped only once the layer
  // is no longer open; otherwise the next run overwrites it.
  useEffect(() => {
    awaitedCode.keep(page, sent?.session);
    return () => {
      if (!layer.open) awaitedCode.forget();
    };
  }, [page, sent, layer]);
  useEffect(() => {
    const begin = async () => {
      // `byPhoneService` reads the configuration, so it must have arrived first. An empty session
      // counts as present: it marks a code that the server sent after the phone service had
      // failed.
      await waitForConfiguration();
      // Firebase can't check a code without its `session`. In that case, send a new code.
      if (sent && (sent.session !== undefined || !byPhoneService(identity))) return;
      setSent(undefined);
      await send();
    };
    void begin();
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  const check = async () => {
    if (code.length < length || isSending || !sent) return;
    // Taken before the request, so that an answer arriving after the user has left the page is
    // dropped.
    const { here } = navigator;
    const answer = await checkCode(sent, code);
    if (here.isLeft) return;
    if (succeeded(answer)) await onProved(answer, sent, code);
    else {
      const isWrong = answer.statusCode === 403;
      // Example: the first check ends in an outage, and the same code then gets a 403. It may have
      // been used up by the first check, so a new code is sent instead of calling this one wrong.
      // The flag must be read before the next line overwrites it.
      if (isWrong && mayBeUsed.current) return send(sent);
      mayBeUsed.current = answer.isOutage;
      setWrong(isWrong);
      if (!isWrong) ApiChecker.checkApi(answer);
    }
  };

  const place = (
    <b className="text-ink inline-block max-w-full font-medium break-all">
      {StringParser.obfuscateMiddle(identity.value)}
    </b>
  );
  return (
    <Form send={check} className="flex flex-col gap-6">
      <img src={picture} alt="" className="mx-auto h-32 [@media(height<400px)]:hidden" />
      <p className={`text-hint text-center ${sent ? '' : 'invisible'}`}>
        {appEnvironment === 'demo'
          ? t('for_demo_purpose')
          : richText(
              t(
                identity.kind === 'phone'
                  ? 'we_have_sent_a_verification_code_to_phone'
                  : 'we_have_sent_a_verification_code_to',
              ),
              { identity: place },
            )}
      </p>
      <CodeField
        field={field}
        label={t('otp_verification')}
        value={code}
        onChange={write}
        length={length}
        error={wrong ? t('incorrect_otp') : undefined}
        // The code is the only thing that this page asks for.
        // oxlint-disable-next-line jsx-a11y/no-autofocus
        autoFocus
      />
      <Button type="submit" wide disabled={code.length < length || !sent || isSending}>
        {t('verify')}
      </Button>
      <p className="text-hint text-default flex flex-wrap items-center justify-center gap-x-1">
        {t('did_not_receive_the_code')}
        <Button
          look="plain"
          disabled={left > 0}
          busy={isSending && t('resending')}
          onClick={() => send(sent)}
        >
          {t('resend')}
          {left > 0 && <span className="tabular-nums"> ({digits(left)})</span>}
        </Button>
      </p>
    </Form>
  );
});
