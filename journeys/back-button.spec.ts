/*
 * Runs a windowed Chromium on a virtual X screen and clicks the browser's own Back button through
 * the X server, outside the page that Playwright controls. Xvfb must report its display number
 * first, since the browser and xdotool both find the screen through the DISPLAY value built from
 * it. Playwright opens the dialog and checks what each press leaves behind.
 */
import { execFileSync, spawn } from 'node:child_process';

import { chromium } from '@playwright/test';

import { findProgram } from '../tools/chromium.mjs';
import { expect, test } from './journey';

const programs = ['Xvfb', 'xdotool', 'chromium'].map((name) => findProgram(name));
const [screen, pointer, browserPath] = programs;

// Only a real Back button skips the history entries that a page has added without a tap of the user.
test('the real Back button closes a dialog, then the page, then leaves', async ({ baseURL }) => {
  test.skip(programs.includes(undefined), 'needs Xvfb, xdotool and a Chromium with a window');
  const xvfb = spawn(screen ?? '', ['-displayfd', '3', '-screen', '0', '800x850x24', '-nolisten', 'tcp'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  // Xvfb picks a free display itself and writes the number to descriptor 3, the fourth stdio
  // entry; 99 would become DISPLAY ":99".
  const number = await new Promise<string>((known) =>
    xvfb.stdio[3]?.once('data', (text: Buffer) => known(text.toString().trim())),
  );
  const env = { ...process.env, DISPLAY: `:${number}` } as Record<string, string>;
  const browser = await chromium.launch({
    headless: false,
    executablePath: browserPath ?? '',
    env,
    args: [
      '--window-position=0,0',
      '--window-size=800,850',
      '--disable-background-networking',
      '--disable-sync',
    ],
  });
  // These are screen coordinates, so they hit the button only while the window sits at 0,0.
  const pressBack = () => execFileSync(pointer ?? '', ['mousemove', '23', '63', 'click', '1'], { env });

  try {
    const page = await browser.newPage({ viewport: null });
    await page.goto('data:text/html,<h1>before</h1>');
    await page.goto(baseURL ?? '');
    const chooser = page.getByRole('button', { name: 'বায়ার' });
    const login = page.getByLabel('ফোন বা ইমেইল');
    // The second round proves that going back leaves the chooser able to start the same steps
    // again.
    for (let round = 0; round < 2; round++) {
      await chooser.click();
      await page.getByRole('button', { name: /\+880/ }).click();
      await expect(page.getByRole('dialog')).toBeVisible();
      pressBack();
      await expect(page.getByRole('dialog')).toBeHidden();
      await expect(login).toBeVisible();
      pressBack();
      await expect(chooser).toBeVisible();
    }
    pressBack();
    await expect(page.getByText('before')).toBeVisible();
  } finally {
    await browser.close();
    xvfb.kill();
  }
});
