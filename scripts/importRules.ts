// Who may import what. The linter reads only JSON on Node 20, so `npm run lint:rules` writes its rules from this table.

/** A room uses only the rooms before it. Rooms joined by "+" may use each other. */
const ORDERS: Record<string, string> = {
  src: 'i18n common store services components screens assistant app',
  'src/screens/claim': 'types main line',
  'src/screens/claim/main': 'screen facts bridge list opening sections rules submit owner approver bars',
  'src/screens/claim/line': 'screen facts bridge cards rules rows+form+links+ledgers+standards opening saving bars',
};

const AREAS = ['home', 'document', 'claim', 'picker', 'approval', 'expense', 'travel', 'me'];

const UP = '(\\.\\./)+';

interface Ban {
  within: string[];
  except?: string[];
  sparesTests?: boolean;
  regex: string;
  importNamePattern?: string;
  message: string;
}

const THE_DOOR = 'The open document changes through `editing`, `opening` and `openDocument` of services/document.';

const BANS: Ban[] = [
  {
    within: ['src'],
    regex: `^(${UP}(server|journeys|scripts|bench)(/|$)|\\.\\./${UP}host/)`,
    message: 'Host and server are reached through their services.',
  },
  {
    within: ['src'],
    except: ['src/services/engine', 'src/services/http'],
    regex: `^(@|${UP})engines/`,
    message: 'The engines are reached through their service.',
  },
  {
    within: ['src'],
    except: ['src/services/document'],
    sparesTests: true,
    regex: '/document/writers$',
    message: THE_DOOR,
  },
  {
    within: ['src'],
    except: ['src/services/document', 'src/store'],
    sparesTests: true,
    regex: '/store/(actions|slices/claimHeader(Cache)?)$',
    importNamePattern:
      '^(swapOpenDocument|update(ClaimHeaderData|Document(Engine|Config|Misc|LineData)|(Current|Version)(Claim|Document|Expense).*|(ClaimLine|ExpenseReceipt)DataCache))Action$',
    message: THE_DOOR,
  },
  {
    within: ['src'],
    except: [
      'src/services/document',
      'src/screens/claim/main/screen',
      'src/screens/claim/main/bridge',
      'src/screens/claim/line/screen',
    ],
    sparesTests: true,
    regex: '/document/SlotLease$',
    message: THE_DOOR,
  },
  {
    within: ['contract'],
    regex: `^[^.]|^${UP}(src|engines|host|server|journeys|scripts|bench)/`,
    message: 'The contract is types only and imports nothing but itself.',
  },
  {
    within: ['engines'],
    regex: `^(@/|react|@react|${UP}(src|host|server)/)`,
    message: 'The engines know no React, no client and no browser.',
  },
  {
    within: ['server'],
    regex: `^(@/|react|@react|${UP}(src|host)/)`,
    message: 'The server knows neither client nor host.',
  },
];

/** Matches the ways to name one of a folder's rooms from another of them: by the alias, or by climbing. */
function roomsOf(folder: string, rooms: string[]): string {
  return `^(${folder.replace('src', '@')}/|${UP})(${rooms.join('|')})(/|$)`;
}

const orderBans = Object.entries(ORDERS).flatMap(([folder, order]) => {
  const steps = order.split(' ').map((step) => step.split('+'));
  return steps.slice(0, -1).map((rooms, index): Ban => ({
    within: rooms.map((room) => `${folder}/${room}`),
    // The test of one room of a screen may drive the whole screen.
    sparesTests: folder !== 'src',
    regex: roomsOf(folder, steps.slice(index + 1).flat()),
    message: `A room of ${folder} uses only the rooms before it.`,
  }));
});

const areaBans = AREAS.map((area): Ban => ({
  within: [`src/screens/${area}`],
  regex: `^(@/screens/|${UP})(${AREAS.filter((other) => other !== area).join('|')})/`,
  message: 'Areas open each other by screen name.',
}));

const isIn = (folder: string, places: string[] = []) => places.some((place) => `${folder}/`.startsWith(`${place}/`));

/** The last override that matches a file replaces the others, so each folder follows its parents and repeats their bans. */
function overridesFor(bans: Ban[], files: string) {
  const folders = new Set(bans.flatMap(({ within, except = [] }) => [...within, ...except]));
  return [...folders].sort().map((folder) => {
    const patterns = bans
      .filter(({ within, except }) => isIn(folder, within) && !isIn(folder, except))
      .map(({ within: _within, except: _except, sparesTests: _spares, ...pattern }) => pattern);
    return { files: [`${folder}/**/${files}`], rules: { 'no-restricted-imports': ['error', { patterns }] } };
  });
}

export function importRulesJson(): string {
  const bans = [...BANS, ...orderBans, ...areaBans];
  const forTests = bans.filter(({ sparesTests }) => !sparesTests);
  const overrides = [...overridesFor(bans, '*'), ...overridesFor(forTests, '{*.test,test[A-Z]*}.ts')];
  const lines = overrides.map((override) => JSON.stringify(override));
  return `// Written by \`npm run lint:rules\` from scripts/importRules.ts.\n{"plugins":[],"overrides":[\n${lines.join(',\n')}\n]}\n`;
}
