// What happened, as people tell it, with the words marked that say what, who, when …: said again in plain words it has to be written
// down exactly so.
import type { Checked } from './checked.ts';
import { plain } from './plainly.ts';

/**
 * The marked words are what the record must be built from; unmarked ones are just talk. Bare
 * amounts are in thousands, so ۶۵۰ means 650_000, while بیست تومن means 20_000_000. Two kilos at
 * ۲۸۰ each must come to 560_000. Where one sentence holds two expenses, the first is written down
 * and the second is expected back as text, such as '۳۲۰ دوا'. Texts are compared with digits made
 * Latin and spaces dropped, so ۱۵ بهمن and 15 بهمن are the same. The row about last night wants 10
 * دی and so fits a clock that stands on the 11th.
 */
export const happened: readonly Checked[] = [
  [
    plain('t.expense', '[what دکتر] پارسا [amount ۶۵۰] شد [what2 داروهاشم] [amount ۳۸۰]، از [account خرج خونه]'),
    ...['hazine', 650_000, 'دکتر', 'خرج خانه', '۳۸۰ داروهاشم از خرج خونه'],
  ],
  [
    plain('t.expense', 'پارسا رو بردن دکتر [amount پونصد] [what ویزیت] [amount ۳۲۰] هم [what دوا]'),
    ...['hazine', 500_000, 'ویزیت', '۳۲۰ دوا'],
  ],
  [
    plain('t.expense', '[when دیشب] [what پیتزا] گرفتیم [amount ۹۴۰ تومن] شد [who امیر] حساب کرد'),
    ...['hazine', 940_000, 'پیتزا', 'حقوق امیر', '10 دی'],
  ],
  [plain('t.expense', '[what حق عضویت کتابخونه] [amount ۷۵]'), 'hazine', 75_000, 'حق عضویت کتابخونه'],
  [plain('t.expense', '[what خرما] [count ۲ کیلو] کیلویی [each ۲۸۰]'), 'hazine', 560_000, 'خرما'],
  [
    plain('t.income', '[what کفش پارسا] کوچیک بود پس دادم [amount ۷۲۰] برگشت به [account کارتم]'),
    'daramad',
    720_000,
    'برگشت پول کفش پارسا',
  ],
  [
    plain('t.transfer', '[amount بیست تومن] بره [to پاسارگاد] از [account صادرات]'),
    ...['create_transfer', 20_000_000, 'حقوق امیر ← پس‌انداز'],
  ],
  [plain('t.transfer', '[amount سه تومن] از [account رفاه] ریختم تو [to صادرات]'), 'حسابی به نام «رفاه» ثبت نشده'],
  [
    plain('t.lent', 'به [who پسرعموم] [amount ده تومن] قرض دادم از [account پس انداز]، تا [due ۲۰ بهمن] پس میده'),
    ...['قرض داده‌ای', 'پسرعموم', 10_000_000, '۲۰ بهمن', 'پس‌انداز'],
  ],
  [plain('t.borrowed', '[amount ۱۵ تومن] از [who صندوق فامیلی] گرفتم'), 'قرض گرفته‌ای', 'صندوق فامیلی', 15_000_000],
  [
    plain('t.got_back', '[who رضا] [amount ۲ تومن] دیگه داد [account نقدی]'),
    'رضا کاظمی',
    2_000_000,
    'پس داده',
    'کیف پول نقدی',
  ],
  [plain('t.paid_back', '[amount یه تومن] [who خانم مرادی] رو پس دادم'), 'به «خانم مرادی» بدهی‌ای ثبت نشده'],
  [
    plain('t.instalment', '[what یخچال]، قسط [when این ماه]، [amount چهار و نیم] رفت'),
    'create_installment_payment',
    4_500_000,
    'یخچال',
  ],
  [
    plain('t.cheque_given', 'یه [what چک] کشیدم [amount ۶۵ تومن] واسه [who پخش] تاریخ [due ۱۵ بهمن]'),
    ...['create_cheque', 65_000_000, 'پخش', '۱۵ بهمن'],
  ],
  [plain('t.cheque_cashed', '[what چک] [who رضا کاظمی] وصول شد'), 'فرم وصول چک «رضا کاظمی»', 8_000_000],
  [
    plain('t.new_loan', '[what لاستیک] خریدم با [count چهار تا] قسط، هر قسط [each ۵ و ۲۰۰]، اولیش [due ۵ بهمن]'),
    5_200_000,
    '۵ بهمن',
  ],
  [plain('t.nothing', 'رفتم کاپشن ببینم نخریدم گرون بود'), 'چیزی ثبت نمی‌کنم'],
];
