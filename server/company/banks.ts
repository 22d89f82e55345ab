/*
 * Makes up the banks, their branches and a short list of countries, with labels in the language
 * asked for. Branches are derived from the banks of the same language, so a branch repeats its
 * bank's name exactly and its number starts with the bank's own.
 */
import type { BankRecord, Country, SubBranchRecord } from '@contract/api/accounts';
import { bilingual } from '../language';
import { inTurn, times } from '../lists';

/** The first bank has more of them than fit on a page. */
const BRANCH_COUNTS = [130, 6, 6, 3, 3];

/**
 * Ids run from 81 to 85 by position, and the same position picks the entry in BRANCH_COUNTS, so a
 * bank put in the middle shifts both for those after it.
 */
export const banks = bilingual((say): BankRecord[] =>
  [
    { bank_name: say('Harbour Bank', '港湾银行'), bank_abbreviation: 'HRB' },
    { bank_name: say('Jade River Bank', '玉河银行'), bank_abbreviation: 'JRB' },
    { bank_name: say('Lantern Savings Bank', '灯塔储蓄银行'), bank_abbreviation: 'LSB' },
    { bank_name: say('North Gate Bank', '北门银行'), bank_abbreviation: 'NGB' },
    { bank_name: say('Willow Trade Bank', '柳岸商业银行'), bank_abbreviation: 'WTB' },
  ].map((bank, index) => ({ bank_hq_id: 81 + index, ...bank })),
);

export const subBranches = bilingual((say, language): (SubBranchRecord & { bank_name: string })[] => {
  const places = [
    { city: say('Shanghai', '上海'), state: say('Shanghai', '上海') },
    { city: say('Hangzhou', '杭州'), state: say('Zhejiang', '浙江') },
    { city: say('Shenzhen', '深圳'), state: say('Guangdong', '广东') },
  ];
  return banks[language].flatMap(({ bank_hq_id, bank_name }, bank) =>
    times(inTurn(BRANCH_COUNTS, bank), (index) => {
      // The index runs far past the three places, so they are reused in rotation.
      const place = inTurn(places, index);
      // The first bank's branches run from 81001 to 81130. A bank can have 1000 of them before its
      // numbers run into those of the next.
      const bank_id = bank_hq_id * 1000 + index + 1;
      // The city is already in the chosen language, so both wordings can use it and only the
      // matching one is kept.
      const bank_branch = say(`${place.city} Branch No. ${index + 1}`, `${place.city}第${index + 1}支行`);
      return { ...place, bank_id, bank_name, bank_branch, bank_code: `3050000${bank_id}` };
    }),
  );
});

export const countries = bilingual((say): Country[] => [
  { nationality_code: 'CN', nationality_name: say('China', '中国') },
  { nationality_code: 'DE', nationality_name: say('Germany', '德国') },
  { nationality_code: 'JP', nationality_name: say('Japan', '日本') },
  { nationality_code: 'SG', nationality_name: say('Singapore', '新加坡') },
  { nationality_code: 'US', nationality_name: say('United States', '美国') },
]);
