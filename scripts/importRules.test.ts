// A lint rule with a slip in its pattern passes everything, so each one is shown a fault here.
import { spawnSync } from 'node:child_process';
import { copyFileSync, mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { expect, it, onTestFinished } from 'vitest';
import { importRulesJson } from './importRules';

/**
 * The optional third element is the name to import; without it the generated file imports `thing`.
 * It matters for bans with an `importNamePattern`, which look at the name as well as the path.
 */
type Import = [folder: string, source: string, name?: string];

/**
 * Imports that must be faulted. Their order counts, because the test below compares the faulted
 * cases with this list as it stands.
 */
const FORBIDDEN: Import[] = [
  ['src/i18n', '@/common/json'],
  ['src/common/claim', '../../store'],
  ['src/store', '@/services/engine'],
  ['src/services', '@/components/UIComponent/foundation'],
  ['src/services/engine', '@/screens/home/screens'],
  ['src/services/api', '@engines/data'],
  ['src/services/host', '../../../host/settings'],
  ['src/components', '@/screens/home/screens'],
  ['src/screens/claim', '@/app/startUp'],
  ['src/screens/claim', '@engines/document'],
  ['src/screens/claim/main', '../../picker/parts'],
  ['src/screens/claim/main', '../line/index'],
  ['src/screens/claim/main/opening', '../sections/header/actHeader'],
  ['src/screens/claim/main/facts', '@/screens/claim/main/bridge/edit'],
  ['src/screens/claim/main/facts', '@/app/startUp'],
  ['src/screens/claim/line/bridge', '../form/lineForm'],
  ['src/screens/picker', '@/screens/home/screens'],
  ['src/screens/expense/pool', '@/services/document/writers'],
  ['src/screens/claim/main/bridge', '@/store/actions', 'updateDocumentLineDataAction'],
  ['src/assistant', '@/services/document/SlotLease'],
  ['src/assistant', '@/app/startUp'],
  ['src/app', '../../host/settings'],
  ['src/app', '../../server'],
  ['contract', '../src/common/json'],
  ['contract/api', 'react'],
  ['engines/data', '@/common/json'],
  ['engines/document', 'react-native'],
  ['server', '../src/common/json'],
];

/**
 * Near misses that must pass, to show that a pattern isn't too wide. For example, `../host/hud`
 * climbs once and stays within the services, while the ban on the host needs at least two climbs,
 * as in `../../host/settings`.
 */
const ALLOWED: Import[] = [
  ['src/services/failures', '../host/hud'],
  ['src/services/engine', '@engines/data'],
  ['src/screens/picker', '@/store/actions', 'updateGlobalDisplayInfoAction'],
  ['src/screens/claim/line/facts', '../../main/rules/readSummary'],
  ['src/screens/claim/main/sections/header', '../../opening/load'],
  ['src/app', '@/screens/home/screens'],
  ['contract/api', '../base'],
];

/** The files of a small project in which the rule finds a fault. */
function filesFaultedBy(rule: string, files: Record<string, string>): string[] {
  // The rules go by folder, so the samples need real paths. A temporary project supplies them
  // without putting faulty files into this one.
  const project = mkdtempSync(join(tmpdir(), 'import-rules-'));
  // Registered before anything is written, so the folder also goes when a later step or an
  // expectation fails.
  onTestFinished(() => rmSync(project, { recursive: true }));
  for (const settings of ['.oxlintrc.json', '.oxlintrc.imports.json', 'tsconfig.json'])
    copyFileSync(settings, join(project, settings));
  // The keys are paths relative to the project, and the same keys are handed to the linter below.
  for (const [path, text] of Object.entries(files)) {
    mkdirSync(dirname(join(project, path)), { recursive: true });
    writeFileSync(join(project, path), text);
  }
  // Must be absolute, because the linter runs with the temporary project as its working directory.
  const oxlint = resolve('node_modules/oxlint/bin/oxlint');
  // A junction needs an absolute target; the type counts only on Windows, where it spares the
  // right that a symbolic link may require.
  symlinkSync(resolve('node_modules'), join(project, 'node_modules'), 'junction');
  // The exit status is left unread, since finding faults is the expected outcome here. If the
  // linter prints no JSON, the parsing below throws and the test fails.
  const { stdout } = spawnSync(process.execPath, [oxlint, '--format', 'json', ...Object.keys(files)], {
    cwd: project,
    encoding: 'utf8',
  });
  const diagnostics: { code: string; filename: string }[] = JSON.parse(stdout).diagnostics;
  // The code wraps the rule's name in that of its plugin, hence `includes`. A file with two such
  // faults is listed twice.
  return diagnostics.filter(({ code }) => code.includes(rule)).map(({ filename }) => filename);
}

it('has the rules that the table gives: else run `npm run lint:rules`', async () => {
  // The other tests copy the JSON file and never read the table, so this comparison is what ties
  // their results to it.
  await expect(importRulesJson()).toMatchFileSnapshot('../.oxlintrc.imports.json');
});

it('keeps every folder to what it may import', () => {
  const cases = [...FORBIDDEN, ...ALLOWED];
  // The index keeps the paths apart where cases share a folder: the first is `src/i18n/case0.ts`.
  // Without it, later cases would overwrite earlier ones in `Object.fromEntries`.
  const fileOf = ([folder]: Import, index: number) => `${folder}/case${index}.ts`;
  const files = cases.map((given, index) => [
    fileOf(given, index),
    `import { ${given[2] ?? 'thing'} } from '${given[1]}';`,
  ]);
  const faulted = filesFaultedBy('no-restricted-imports', Object.fromEntries(files));
  // Filtering the cases keeps their order, so one comparison catches both slips: a forbidden
  // import that passed is missing, and an allowed one that was faulted is left over at the end.
  expect(cases.filter((given, index) => faulted.includes(fileOf(given, index)))).toEqual(FORBIDDEN);
});

it('finds a cycle, also of types and through an alias', () => {
  // One leg goes through the alias and the other is relative, and both import only types. The
  // cycle is found only if the linter resolves the alias and counts type imports.
  const faulted = filesFaultedBy('no-cycle', {
    'src/common/a.ts': "import type { B } from '@/common/b';\nexport type A = B[];",
    'src/common/b.ts': "import type { A } from './a';\nexport type B = { a: A };",
  });
  // Sorted, because the order of the linter's findings is not part of what is tested.
  expect(faulted.sort()).toEqual(['src/common/a.ts', 'src/common/b.ts']);
});

it('finds a promise that nobody handles, also behind `void`', () => {
  // Only the use of the promise differs between the samples; `handled.ts` is the counterexample
  // that must stay out of the result.
  const file = (use: string) => `const save = async () => {};\nexport const press = () => { ${use}; };`;
  const faulted = filesFaultedBy('no-floating-promises', {
    'src/common/dropped.ts': file('save()'),
    'src/common/voided.ts': file('void save()'),
    'src/common/handled.ts': file('save().catch(() => {})'),
  });
  expect(faulted.sort()).toEqual(['src/common/dropped.ts', 'src/common/voided.ts']);
});
