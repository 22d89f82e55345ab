import { defineConfig } from '@playwright/test';

// scripts/journeys.ts builds the host and sets these; see README.md.
const { CHROME_PATH, JOURNEYS_FOLDER, JOURNEYS_RESULTS, CI } = process.env;

export default defineConfig({
  testDir: JOURNEYS_FOLDER,
  testMatch: '*.journey.ts',
  tsconfig: '../tsconfig.json',
  outputDir: JOURNEYS_RESULTS,
  fullyParallel: true,
  workers: '100%',
  forbidOnly: Boolean(CI),
  reporter: 'list',
  // Generous, for slow machines and for those that have other work.
  timeout: 120_000,
  expect: { timeout: 15_000 },
  use: {
    viewport: { width: 390, height: 844 },
    timezoneId: 'Asia/Shanghai',
    actionTimeout: 15_000,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: CHROME_PATH },
  },
});
