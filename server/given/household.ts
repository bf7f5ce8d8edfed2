// What everybody finds here, and what a new household starts with so that its first expense can be saved.
import { newId } from '#core/model/ids.ts';
import { installmentCategoryId } from '#core/model/installments/category.ts';
import { expenseMiscCategoryId, incomeMiscCategoryId } from '#core/model/misc-category.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody, findStored, writeRecord } from '#server/store/records.ts';
import { officialHolidays, wagePolicies } from './wages.ts';

/**
 * The ids are fixed, because seedEverybody recognises by them what is already there. With a
 * changed id the same currency would be written a second time.
 */
export const dollarCurrencyId = '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f01';
const euro = '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f02';
const dirham = '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f03';
const lira = '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6f04';

/**
 * `source` says where a rate is fetched from. Toman and rial have none and get no rate record:
 * unitPrice counts them as 10 and 1 rials.
 */
const currencies = [
  { id: tomanCurrencyId, name: 'تومان', decimalPlaces: 0 },
  { id: rialCurrencyId, name: 'ریال', decimalPlaces: 0 },
  { id: dollarCurrencyId, name: 'دلار آمریکا', symbol: '$', decimalPlaces: 2, source: 'usd_market' },
  { id: euro, name: 'یورو', symbol: '€', decimalPlaces: 2, source: 'eur_market' },
  { id: dirham, name: 'درهم امارات', symbol: 'AED', decimalPlaces: 2, source: 'aed_market' },
  { id: lira, name: 'لیر ترکیه', symbol: '₺', decimalPlaces: 2, source: 'try_market' },
];

/** How people pay. The office may change the list. */
const paymentMethods = [
  { id: '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7001', name: 'نقدی', code: 'cash', color: '#22C55E' },
  { id: '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7002', name: 'کارت‌خوان', code: 'pos', color: '#4B8CF7' },
  { id: '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7003', name: 'کارت به کارت', code: 'card', color: '#F5C542' },
  { id: '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7004', name: 'پرداخت اینترنتی', code: 'online', color: '#F97316' },
  { id: '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b7005', name: 'چک', code: 'cheque', color: '#8B5CF6' },
];

/** Provides what is missing of the things that all households share. */
export function seedEverybody(db: Database) {
  // Writes only where nothing is stored under the id. This can therefore run again and again, and
  // what the office has changed stays as it is; equally, a new value in the lists here does not
  // reach a record that already exists.
  const provide = (kind: string, id: string, doc: Record<string, unknown>) => {
    if (!findStored(db, everybody, kind, id)) writeRecord(db, everybody, kind, id, { doc });
  };
  // `source` is taken out here, so it does not end up in the currency itself.
  for (const { id, source, ...currency } of currencies) {
    provide('currency', id, currency);
    if (!source) continue;
    const market = { fetcherProvider: source, fetchIntervalMinutes: 60 };
    // The rate has the same id as its currency. unitPrice relies on that: it looks for the rate
    // with the id of the unit.
    provide('currency-rate', id, { fromCurrencyId: id, toCurrencyId: rialCurrencyId, ...market, isActive: true });
  }
  for (const { id, ...method } of paymentMethods) provide('ravesh_pardakht', id, method);
  // Policies and holidays have names but no ids. idOf has to give the same id for the same name
  // each time, or every run would add them all again.
  for (const { name, doc } of wagePolicies) provide('wage-policy', idOf(everybody, name), doc);
  // The range of years moves with the clock, so a later run adds what is new. In 1405 it goes from
  // 1402 to 1406: five years with ten days each, 50 records.
  for (const { name, doc } of officialHolidays(Date.now())) provide('official-holiday', idOf(everybody, name), doc);
}

/**
 * The parts are told apart by position, so a branch with a templateId but no children still needs
 * the empty list before it.
 */
type Branch = readonly [name: string, icon: string, color: string, children?: readonly Leaf[], templateId?: string];
/**
 * A leaf has no colour of its own and takes that of its branch.
 */
type Leaf = readonly [name: string, icon: string];

/**
 * The keys become the `type` of the categories, and the place in a list becomes the sortOrder.
 * Moving a line therefore changes the order that new households see.
 */
const tree: Readonly<Record<string, readonly Branch[]>> = {
  hazine: [
    [
      'خوراک خانه',
      'cart-shopping',
      '#12B76A',
      [
        ['سوپرمارکت', 'basket'],
        ['میوه و سبزی', 'apple-whole'],
        ['نان', 'bread-slice'],
        ['گوشت و مرغ', 'drumstick-bite'],
      ],
    ],
    [
      'بیرون‌بر و رستوران',
      'utensils',
      '#F79009',
      [
        ['رستوران', 'utensils'],
        ['کافه', 'coffee'],
      ],
    ],
    [
      'خانه',
      'house',
      '#0F4D3F',
      [
        ['اجاره', 'key'],
        ['شارژ ساختمان', 'building'],
        ['تعمیرات', 'wrench'],
        ['وسایل خانه', 'couch'],
      ],
    ],
    [
      'قبض‌ها',
      'receipt',
      '#06AED4',
      [
        ['برق', 'bolt'],
        ['آب', 'droplet'],
        ['گاز', 'fire'],
        ['اینترنت', 'wifi'],
        ['موبایل', 'mobile-screen'],
      ],
    ],
    [
      'رفت‌وآمد',
      'car',
      '#2E90FA',
      [
        ['بنزین', 'gas-pump'],
        ['تاکسی', 'taxi'],
        ['مترو و اتوبوس', 'bus'],
        ['سرویس و تعمیر خودرو', 'wrench'],
      ],
    ],
    [
      'سلامت',
      'heart-pulse',
      '#F04438',
      [
        ['پزشک', 'stethoscope'],
        ['دارو', 'pills'],
      ],
    ],
    [
      'آموزش',
      'graduation-cap',
      '#7A5AF8',
      [
        ['مدرسه و دانشگاه', 'book'],
        ['کلاس', 'chalkboard'],
      ],
    ],
    ['پوشاک', 'shirt', '#EE46BC'],
    ['آرایش و بهداشت', 'brush', '#C11574'],
    [
      'تفریح و سفر',
      'umbrella-beach',
      '#0E7090',
      [
        ['سفر', 'plane'],
        ['سینما و سرگرمی', 'film'],
      ],
    ],
    ['فرزند', 'children', '#66C61C'],
    ['هدیه و مهمانی', 'gift', '#B42318'],
    ['بیمه', 'shield', '#175CD3'],
    ['سرمایه‌گذاری', 'chart-line', '#9E77ED'],
    ['قسط و وام', 'file-invoice-dollar', '#5925DC', [], installmentCategoryId],
    ['سایر هزینه‌ها', 'ellipsis', '#667085', [], expenseMiscCategoryId],
  ],
  daramad: [
    ['حقوق', 'briefcase', '#12B76A'],
    ['پاداش و عیدی', 'award', '#DC6803'],
    ['کار آزاد', 'laptop', '#2E90FA'],
    ['سود بانکی', 'percent', '#3E4784'],
    ['سایر درآمدها', 'coins', '#667085', [], incomeMiscCategoryId],
  ],
  enteghal: [['انتقال بین حساب‌ها', 'right-left', '#667085']],
};

/**
 * Meant for an owner who has none of this yet. Every id is new at each call, so a second call
 * would add everything once more.
 */
export function seedHousehold(db: Database, owner: string) {
  const changes: Change[] = [];
  // Only collects the change; the id is given back so that children can name their parent before
  // anything is stored.
  const add = (kind: string, doc: Record<string, unknown>) => {
    const id = newId();
    changes.push({ kind, id, doc });
    return id;
  };
  for (const [type, branches] of Object.entries(tree)) {
    const shared = { type, isPublic: false, isNeed: false };
    // The order starts at 0 in each type and again within each branch: the first expense branch
    // has sortOrder 0, and bread, its third leaf, has 2.
    for (const [sortOrder, [name, icon, iconColor, children = [], templateId]] of branches.entries()) {
      // templateId is left out altogether where there is none, so the record has no empty field
      // for it.
      const category = { name, icon, iconColor, ...shared, sortOrder, ...(templateId ? { templateId } : {}) };
      // The parent is added first because its id goes into each child, and so it also stands
      // before them in the list of changes.
      const parentId = add('transaction-category', category);
      for (const [place, [childName, childIcon]] of children.entries()) {
        const child = { name: childName, icon: childIcon, iconColor, ...shared, parentId, sortOrder: place };
        add('transaction-category', child);
      }
    }
  }
  // The cash account that the household begins with. Its opening balance is a text, as amounts are
  // in the records.
  add('hesab-banki', {
    name: 'کیف پول نقدی',
    bank: '',
    mojodiAvaliye: '0',
    parseOtpSms: false,
    mojodiAvaliyeTarikh: new Date().toISOString(),
    noe: 'cash',
  });
  // The evening question about the day's transactions, and the hour at which dues are announced.
  add('reminder_daily', { kind: 'tx_log', title: '', timeOfDay: '21:00', active: true });
  add('reminder_daily', { kind: 'due', title: '', timeOfDay: '09:00', active: true });
  // Everything goes to the store in one call. If something fails while the list is being built,
  // nothing has been written.
  changeRecords(db, owner, changes);
}
