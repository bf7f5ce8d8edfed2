/*
 * Runs questions about wages through answerQuestion on a started server, with a fixed date and two
 * payslips pushed from a device. The payslips share a job but differ in month and amount, so the
 * answers show whether they were taken as one wage with a newest amount.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { answerQuestion } from '../../ask.ts';

afterAll(() => vi.useRealTimers());

test('the payslips of one job are one wage, though each bears the name of its month', async () => {
  // Only Date is faked, so the timers of the server still run. The day is early in Ordibehesht
  // 1406, which makes Farvardin a month already over.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-04-25T10:00:00+03:30') });
  const world = await startServer();
  const mobile = '09121110381';
  const device = await world.device(mobile, 'fa');
  const { db } = world.server;
  const person = findPersonByMobile(db, mobile)!;
  const categoryId = listRecords(db, person.id, 'transaction-category').find(({ doc }) => doc.name === 'حقوق')!.id;
  for (const [month, tarikh, mablagh] of [
    ['اسفند ۱۴۰۵', '2027-03-20T08:00:00Z', '27000000'],
    ['فروردین ۱۴۰۶', '2027-04-20T08:00:00Z', '26000000'],
  ]) {
    const wage = { transactionType: 'daramad', categoryId, currencyId: tomanCurrencyId, includeInReport: true };
    await device.push('create', 'transaction', month!, { ...wage, tarikh, mablagh, description: `${month} — کارگاه` });
  }
  const subject = { scope: '', entityId: '', label: '' };
  const ask = (question: string) =>
    answerQuestion(db, person, {
      ...{ question, sessionId: question, subject, story: null, choice: null, clarified: null },
    }).answer.text;
  // The newer payslip of 26,000,000 is the monthly wage, not the 27,000,000 before it.
  expect(ask('حقوقم ماهی چقدره؟')).toContain('ماهی ۲۶٬۰۰۰٬۰۰۰ تومان');
  expect(ask('فروردین چقدر حقوق گرفتم؟')).not.toContain('نیامده');
  await world.app.close();
});
