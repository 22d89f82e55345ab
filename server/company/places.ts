/*
 * Lists the cities and currencies that the demo offers, in both languages, and derives the
 * exchange rates from the currencies. Domestic cities come from one compact string and get their
 * ids from their position in it, whereas the foreign ones are written out with fixed ids.
 */
import { bilingual } from '../language';
import { COMPANY_CURRENCY } from './organisation';

/**
 * The domestic ids must agree with the order of `DOMESTIC_CITIES`: Hangzhou is fifth there, at
 * index 4, hence 501 + 4 = 505.
 */
export const CITY = { shanghai: 501, beijing: 502, shenzhen: 503, hangzhou: 505, tokyo: 601 };

/**
 * New cities belong at the end, since one inserted earlier would shift the ids of all behind it.
 * Neither name may contain a space, which is what separates the English from the Chinese.
 */
const DOMESTIC_CITIES = `Shanghai 上海, Beijing 北京, Shenzhen 深圳, Guangzhou 广州, Hangzhou 杭州,
  Chengdu 成都, Nanjing 南京, Wuhan 武汉, Xi'an 西安, Chongqing 重庆, Suzhou 苏州, Tianjin 天津,
  Qingdao 青岛, Xiamen 厦门, Changsha 长沙, Zhengzhou 郑州, Ningbo 宁波, Hefei 合肥, Jinan 济南,
  Dalian 大连, Shenyang 沈阳, Harbin 哈尔滨, Kunming 昆明, Fuzhou 福州, Wuxi 无锡, Sanya 三亚`;

/**
 * Counts from the start of the string, so the cities up to Tianjin are `hot`.
 */
const HOT_DOMESTIC_CITIES = 12;

export const cities = bilingual((say) => {
  // `hot` defaults to true, which the foreign cities rely on.
  const city = (city_id: number, city_name: string, nationality_code: string, hot = true) => ({
    city_id,
    city_name,
    nationality_code,
    enabled_flag: 'Y',
    hot,
  });
  // Entries after a line break begin with white space, and without `trim` the split would yield an
  // empty English name.
  const domestic = DOMESTIC_CITIES.split(',').map((names, index) => {
    const [english = '', chinese = ''] = names.trim().split(' ');
    return city(CITY.shanghai + index, say(english, chinese), 'CHN', index < HOT_DOMESTIC_CITIES);
  });
  return [
    ...domestic,
    city(CITY.tokyo, say('Tokyo', '东京'), 'JPN'),
    city(602, say('Singapore', '新加坡'), 'SGP'),
    city(603, say('London', '伦敦'), 'GBR'),
    city(604, say('Frankfurt', '法兰克福'), 'DEU'),
    { ...city(605, say('New York', '纽约'), 'USA'), show_name: say('New York, USA', '纽约，美国') },
  ];
});

/** `rate` is the price of one unit in the company's currency. */
export const currencies = bilingual((say) =>
  (
    [
      ['CNY', say('Chinese Yuan', '人民币'), 1],
      ['USD', say('US Dollar', '美元'), 7.1234],
      ['EUR', say('Euro', '欧元'), 7.789],
      ['GBP', say('Pound Sterling', '英镑'), 9.05],
      ['JPY', say('Japanese Yen', '日元'), 0.0478],
      ['SGD', say('Singapore Dollar', '新加坡元'), 5.31],
    ] as const
  ).map(([currency_code, currency_name, rate]) => ({
    currency_code,
    currency_name,
    rate,
    enabled_flag: 'Y',
  })),
);

/**
 * One direction only, from each foreign currency into the company's: 100 USD times 7.1234 make
 * 712.34 CNY. The company's own currency is left out, so code that looks up a rate has to handle
 * it separately.
 */
export const exchangeRates = currencies.en
  .filter(({ currency_code }) => currency_code !== COMPANY_CURRENCY)
  .map(({ currency_code, rate }) => ({
    from_currency: currency_code,
    to_currency: COMPANY_CURRENCY,
    rate,
  }));
