/*
 * Turns short rows into records of a country's two-letter code, name and calling code. The calling
 * code is no key: the United States and Canada both have '1'.
 */
import { bilingual } from '../language';

export const callingCodes = bilingual((say) =>
  [
    ['CN', '86', say('China', '中国')],
    ['SG', '65', say('Singapore', '新加坡')],
    ['JP', '81', say('Japan', '日本')],
    ['DE', '49', say('Germany', '德国')],
    ['ES', '34', say('Spain', '西班牙')],
    ['US', '1', say('United States', '美国')],
    ['CA', '1', say('Canada', '加拿大')],
  ].map(([nationalityTwoCode, countryCallingCode, nationalityName]) => ({
    nationalityTwoCode,
    nationalityName,
    countryCallingCode,
  })),
);
