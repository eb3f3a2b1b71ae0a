/*
 * Checks which steps can follow a status, and how a reported step changes the open job and the
 * list of jobs ahead.
 */
import { expect, test } from 'vitest';

import { servicemanApp } from '#/test-app';

import { nextSteps, OpenCrmJob, SmCrmJobController } from './crm-jobs';

// A status that isn't a step, such as "processing", is found at -1, so the slice begins at 0 and
// keeps all three. "ongoing" is at 1, so the slice begins at 2 and leaves "completed".
test.each([
  [undefined, ['on_the_way', 'ongoing', 'completed']],
  ['processing', ['on_the_way', 'ongoing', 'completed']],
  ['on_the_way', ['ongoing', 'completed']],
  ['ongoing', ['completed']],
  ['completed', []],
  ['canceled', []],
])('from %s a job goes on to %j', (status, steps) => {
  expect(nextSteps({ status })).toEqual(steps);
});

test('a job that is done leaves what lies ahead, and one that was taken away says so', async () => {
  const { backend, find } = await servicemanApp();
  const jobs = find(SmCrmJobController);
  await jobs.load();
  const [next, ...later] = jobs.ahead ?? [];
  const open = new OpenCrmJob(next?.id ?? '');
  await open.load();

  // Only the next request is refused. The reloaded job then still has its old status, from which
  // "completed" can be reached, so setStatus returns false.
  backend.refuseNext(`/api/v1/serviceman/crm/jobs/${next?.id}/status`);
  expect(await open.setStatus('completed')).toBe(false);
  expect(open.job.value?.status).toBe(next?.status);
  expect(await open.setStatus('completed')).toBe(true);
  expect(open.job.value?.status).toBe('completed');
  await jobs.load();
  expect(jobs.ahead?.map(({ id }) => id)).toEqual(later.map(({ id }) => id));

  const job = backend.state.crmJobs.get(next?.id ?? '');
  if (job) Object.assign(job, { status: 'pending', serviceman_id: null });
  // The job is gone, so there is nothing to try again.
  expect(await open.setStatus('completed')).toBe(true);
  expect(open.job.value).toBeNull();
});
