// An engineer and a teacher in Tehran who write their books in English: two children, a dog, a mortgage. The phone is his.
import type { Life } from './life.ts';

/**
 * Named once because payments find their account by this very text: a different spelling in one
 * entry would point to an account that does not exist. The names are also what the person sees.
 * Categories stay in Persian even though the titles are English, as they are looked up by their
 * stored names.
 */
const [cash, joint, tom, sara, savings] = ['Cash', 'Joint card', "Tom's card", "Sara's card", 'Savings'];

/**
 * The joint card stands second, so loans, cheques and debts run through it. In a move the receiver
 * comes before the giver: 48_000_000 goes from Tom's card to the joint one. Salaries arrive on the
 * 25th and 28th, and the house money leaves a day later, 62_000_000 from both. After also putting
 * 25_000_000 aside, Tom keeps 19_000_000 of his 92_000_000. The 29th is a day that each Jalali
 * month has. Entries that happened once go back 385 days at most, within the 400 kept; the festive
 * ones, 8 days ago and 1 day ago, suit a clock at the start of January.
 */
export const teacher: Life = {
  ...{ mobile: '09130000002', name: ['Tom', 'Whitfield'], daysKept: 400, seed: 23 },
  accounts: [
    [cash, 'cash', 70000000],
    [joint, 'card', 190000000, 'pasargad'],
    [tom, 'card', 45000000, 'saman'],
    [sara, 'card', 22000000, 'melli'],
    [savings, 'deposit', 160000000, 'mellat'],
  ],
  habits: [
    [26, 'سوپرمارکت', joint, 250, 2400, ['Weekly shop', 'Milk and eggs', 'Cereal', 'Snacks for the kids']],
    [12, 'میوه و سبزی', joint, 150, 900, ['Fruit', 'Vegetables']],
    [20, 'نان', cash, 30, 120, ['Barbari bread', 'Sourdough']],
    [7, 'گوشت و مرغ', joint, 700, 2600, ['Chicken', 'Steak', 'Salmon']],
    [22, 'کافه', tom, 140, 480, ['Coffee', 'Latte and cake']],
    [9, 'رستوران', tom, 600, 3200, ['Pizza', 'Sushi', 'Burgers', 'Lunch with colleagues']],
    [16, 'تاکسی', sara, 70, 320, ['Snapp to school', 'Snapp home']],
    [8, 'بنزین', tom, 150, 300, ['Petrol']],
    [5, 'سایر هزینه‌ها', joint, 600, 2100, ['Dog food', 'Dog treats']],
    [3, 'دارو', sara, 150, 900, ['Pharmacy', 'Vitamins']],
    [3, 'سینما و سرگرمی', joint, 300, 1400, ['Cinema', 'Board game', 'Bowling']],
    [4, 'کلاس', sara, 700, 1200, ["Leo's piano lesson"]],
  ],
  earnings: [[11, 'کار آزاد', sara, 900, 1800, ['Private tutoring']]],
  monthly: {
    paid: [
      [2, 'Building charge', 2_200_000, 'شارژ ساختمان', joint],
      [3, "Mina's kindergarten", 8_500_000, 'فرزند', joint],
      [5, "Tom's gym", 1_900_000, 'تفریح و سفر', tom],
      [6, "Sara's yoga", 1_600_000, 'تفریح و سفر', sara],
      [9, 'Home internet', 690_000, 'اینترنت', joint],
      [14, 'Electricity bill', 540_000, 'برق', joint],
      [16, 'Cleaning lady', 2_400_000, 'خانه', cash],
      [20, 'Netflix', 450_000, 'سینما و سرگرمی', tom],
    ],
    earned: [
      [1, 'Savings interest', 3_100_000, 'سود بانکی', savings],
      [25, "Sara's salary", 34_000_000, 'حقوق', sara],
      [28, "Tom's salary", 92_000_000, 'حقوق', tom],
    ],
    moved: [
      [29, 'House money', 48_000_000, joint, tom],
      [26, 'House money', 14_000_000, joint, sara],
      [10, 'Put aside', 25_000_000, savings, tom],
    ],
  },
  once: {
    paid: [
      [385, "Leo's school fees", 28_000_000, 'مدرسه و دانشگاه', joint],
      [372, 'Christmas presents', 9_400_000, 'هدیه و مهمانی', joint],
      [290, 'Flights to Kish', 16_500_000, 'سفر', joint],
      [284, 'Hotel in Kish', 21_000_000, 'سفر', joint],
      [262, 'Vet, vaccinations', 2_700_000, 'سایر هزینه‌ها', tom],
      [214, 'Washing machine', 38_500_000, 'وسایل خانه', joint],
      [171, 'Villa in Ramsar', 14_000_000, 'سفر', joint],
      [140, 'Car insurance', 12_300_000, 'بیمه', tom],
      [104, "Leo's school fees", 35_000_000, 'مدرسه و دانشگاه', joint],
      [101, 'School uniform', 3_200_000, 'پوشاک', joint],
      [83, 'Plumber', 2_950_000, 'تعمیرات', cash],
      [66, "Tom's winter coat", 8_800_000, 'پوشاک', tom],
      [52, 'Train to Shiraz', 4_600_000, 'سفر', joint],
      [50, 'Hotel in Shiraz', 11_200_000, 'سفر', joint],
      [37, 'Vet, ear infection', 3_850_000, 'سایر هزینه‌ها', tom],
      [26, "Sara's dentist", 7_600_000, 'پزشک', sara],
      [19, "Leo's school fees", 35_000_000, 'مدرسه و دانشگاه', joint],
      [11, 'Dog grooming', 1_350_000, 'سایر هزینه‌ها', joint],
      [8, 'Christmas presents', 12_700_000, 'هدیه و مهمانی', joint],
      [5, 'Brake pads', 5_400_000, 'سرویس و تعمیر خودرو', tom],
      [1, "New Year's Eve dinner", 6_300_000, 'رستوران', tom],
    ],
  },
  contacts: {
    dave: ['Dave', 'Harper'],
    maryam: ['Maryam', 'Sohrabi'],
    uncle: ['Uncle', 'Reza'],
    nina: ['Nina', 'Petrova'],
  },
  debts: [
    ['talab', 'dave', 15_000_000, 20, 'for his laptop', [[31, 6_000_000]]],
    ['talab', 'nina', 2_400_000, -6, 'concert tickets'],
    ['bedehi', 'uncle', 80_000_000, 150, 'for the down payment of the flat', [[43, 25_000_000]]],
    ['bedehi', 'maryam', 3_500_000, 9, 'she paid for the school trip'],
  ],
  cheques: [
    ['pardakhti', 'Kitchen World', 22_000_000, 18, 'pasargad'],
    ['pardakhti', 'Kitchen World', 22_000_000, 79, 'pasargad'],
    ['daryafti', 'Bright Minds Institute', 16_000_000, 33, 'melli'],
  ],
  goals: [
    ['Trip to Italy', 400_000_000, 240, [25, 55, 85, 115, 145].map((daysAgo) => [daysAgo, 14_000_000])],
    [
      'Piano for Leo',
      90_000_000,
      75,
      [
        [95, 25_000_000],
        [33, 20_000_000],
      ],
    ],
  ],
  loans: [
    ['Mortgage', 17_500_000, 120, 27, 15],
    ['Sofa', 4_200_000, 10, 6, 22],
  ],
  budgets: [
    ['خوراک خانه', 18_000_000],
    ['بیرون‌بر و رستوران', 9_000_000],
    ['رفت‌وآمد', 3_500_000],
  ],
};
