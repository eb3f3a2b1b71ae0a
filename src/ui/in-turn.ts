const waiting = new Set<() => void>();
let isRunning = false;
let room = 1;
let last = 0;

/**
 * Adds a small job to a queue. Each frame runs as many jobs as the device can do without delaying the frame.
 * Returns a function that removes the job.
 */
export function inTurn(job: () => void) {
  waiting.add(job);
  if (!isRunning) requestAnimationFrame(runSome);
  isRunning = true;
  return () => void waiting.delete(job);
}

function runSome(now: number) {
  room = now - last < 20 ? room + 1 : 1;
  last = now;
  for (const job of [...waiting].slice(0, room)) {
    waiting.delete(job);
    job();
  }
  isRunning = waiting.size > 0;
  if (isRunning) requestAnimationFrame(runSome);
}
