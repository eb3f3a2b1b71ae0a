import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import type { UploadWatch } from '#/platform/upload';
import type { Outcome } from '#/shared/api/change';
import { Button } from '#/ui/button';
import { useBackPress } from '#/ui/layer';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

/**
 * Returns the function `run` for a long upload, the upload's progress, and a function to stop it. While it is
 * running, "back" asks whether to stop it.
 */
export function useSending() {
  const [part, setPart] = useState(0);
  const [stop, setStop] = useState<AbortController>();
  const askToStop = async () => {
    const stops = await confirm({
      title: t('stop_sending_question'),
      description: t('stop_sending_text'),
      yes: t('stop_sending'),
      danger: true,
    });
    if (stops) stop?.abort();
  };
  useBackPress(() => {
    if (stop) void askToStop();
    return stop !== undefined;
  });
  return {
    part,
    isRunning: stop !== undefined,
    stop: () => stop?.abort(),
    async run(send: (watch: UploadWatch) => Promise<Outcome>) {
      const mine = new AbortController();
      setPart(0);
      setStop(mine);
      try {
        return await send({ onProgress: setPart, signal: mine.signal });
      } finally {
        setStop(undefined);
      }
    },
  };
}

export const SendingBar = observer(function SendingBar({
  sending: { part, stop },
}: {
  sending: ReturnType<typeof useSending>;
}) {
  const percent = Math.floor(part * 100);
  return (
    <div className="flex items-center gap-4">
      {/* This button is on the left, so that a second tap on the submit button, which was on the right,
          doesn't stop the upload. */}
      <Button look="outlined" onClick={stop}>
        {t('stop_sending')}
      </Button>
      <div className="min-w-0 flex-1">
        <p className="mb-1.5 font-medium">{t('sending_percent', { percent })}</p>
        <progress
          aria-label={t('sending_percent', { percent })}
          max={100}
          value={percent}
          className="bg-soft [&::-webkit-progress-bar]:bg-soft [&::-moz-progress-bar]:bg-accent [&::-webkit-progress-value]:bg-accent block h-2 w-full appearance-none overflow-hidden rounded-full border-0 [&::-webkit-progress-value]:transition-[width]"
        />
      </div>
    </div>
  );
});
