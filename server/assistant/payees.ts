// "صاحبخونه اجاره رو چقدر گرون کرده", "راننده میگه پول سرویس رو ندادین": who is paid for a thing tells no more than the thing itself.
// Neither does "ترم جدید" of a class.
import type { Reading } from './reading.ts';
import { formsOf } from './words/endings.ts';
import { spelled, type Word } from './words/spelling.ts';

const rows = `
  صاحبخونه صابخونه صاحبخانه صاحب‌خانه صاحب‌خونه موجر landlord المؤجر | اجاره
  مدیر مدیرساختمون مدیریت همسایه manager المدیر | شارژ
  راننده راننده‌ش رانندش driver السائق | سرویس
  معلم معلمش استاد استادش مربی موسسه آموزشگاه teacher المعلمة | کلاس شهریه حقوق
  مدیر ناظم مدرسه | شهریه سرویس
  مکانیک مکانیکه تعمیرکار اوستا mechanic | تعمیر روغن لنت سرویس
  دکترش دکتر مطب منشی | ویزیت آزمایش متخصص
  شرکت اداره مدیرش رئیس رئیسش کارفرما boss | حقوق پاداش دستمزد
  بانک bank | سود
  ترم ترمش دوره جدید ثبت‌نام | کلاس شهریه
`;
const payees = rows
  .trim()
  .split('\n')
  .map((row) => row.split('|').map((part) => new Set(part.trim().split(/\s+/).map(spelled))));

/** Whether the thing that is spoken of is paid to them, or by them. */
export function isPayee({ word }: Word, { pieces }: Pick<Reading, 'pieces'>): boolean {
  const said = formsOf(word);
  const names = pieces.flatMap(({ said: own, titles, named }) => [own, ...titles, ...named.map(({ name }) => name)]);
  const held = new Set(names.flatMap((name) => spelled(name).split(/\s+/)).flatMap(formsOf));
  return payees.some(([who, what]) => said.some((one) => who!.has(one)) && [...what!].some((one) => held.has(one)));
}
