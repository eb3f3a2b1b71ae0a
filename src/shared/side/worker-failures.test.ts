/*
 * Checks which text a provider sees when the server answers with a 502.
 */
import { expect, test } from 'vitest';

import { network } from '#/platform/network';
import { PvApiClient } from '#/provider/api/api-client';
import { ApiChecker } from '#/shared/api/api-checker';
import { providerApp, told } from '#/test-app';
import { find } from '#/ui/registry';

test.each([
  ['<html>', 'আমাদের সার্ভারে সমস্যা হচ্ছে। একটু পরে আবার চেষ্টা করুন।'],
  ['{"message":"Back at noon"}', 'Back at noon'],
])('a server in trouble that answers %s tells whoever works %s', async (body, text) => {
  await providerApp();
  // `textOf` drops the server's message only for 500 and 401, so with 502 'Back at noon' gets
  // through.
  network.fetch = async () => new Response(body, { status: 502, statusText: 'Bad Gateway' });
  ApiChecker.checkApi(await find(PvApiClient).getData('/api/v1/provider/dashboard'));
  expect(told()).toBe(text);
});
