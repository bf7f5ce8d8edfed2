// The wage rules of each Persian year, by which all payslips are worked out.
import { localizedDigits } from '#core/model/format.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { WagePolicy } from '#core/model/records/wage-policy.ts';
import { wageLimits } from '#core/model/wage-limits.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { type EditedRecords, type FormField, RecordsPage } from '../../../common/index.ts';
import { activeText, inactiveChip } from '../texts.ts';
import { bracketsMissing, TaxBracketsField } from './tax-brackets-field.tsx';

/**
 * Ties the helpers and the form's list to one record type, so that a field is checked against
 * WagePolicy.
 */
type Field = FormField<WagePolicy>;
/**
 * The names that have an entry in wageLimits. A name without one does not compile, so the lookup
 * in rule finds a limit for whatever it is given; a new rule needs its entry there first.
 */
type Rule = keyof typeof wageLimits;

/**
 * Makes a field for a sum of money, with its label in Persian, English and Arabic, in that order.
 * Unlike rule it sets neither required nor problem, so the description itself neither demands a
 * value nor names a limit, though the name must still be a key of wageLimits.
 */
const amount = (name: Rule, ...label: TextTriple): Field => ({ kind: 'amount', name, label });
/** Left empty it would count as 0 in every payslip. */
const rule = (name: Rule, ...label: TextTriple): Field => ({
  kind: 'number',
  name,
  label,
  required: true,
  decimal: true,
  problem: wageLimits[name],
});

/**
 * Tells RecordsPage how to list, delete and edit the policies. The form is one flat list in which
 * a heading is an entry like the others, so a field moved past a heading lands in another group.
 * The year is written out because rule would also set decimal; its limit still comes from
 * wageLimits. The tax brackets bring their own view and their own check for what is missing.
 */
const policies: EditedRecords<WagePolicy> = {
  path: 'wage-policy',
  right: 'wage_policy',
  table: 'wage-policy',
  record: WagePolicy,
  // The year goes through String before its digits are localized, so 1404 gets no thousands
  // separator. Only an inactive policy carries a chip.
  row: ({ year, isActive }, t, language) => ({
    face: 'account_balance_wallet',
    title: localizedDigits(String(year), language),
    chips: isActive ? [] : [inactiveChip(t)],
  }),
  empty: {
    icon: 'account_balance_wallet',
    title: ['سیاستی ثبت نشده', 'No policies yet', 'لا توجد سياسات بعد'],
    message: ['برای هر سال یک سیاست حقوق تعریف کنید', 'Add a wage policy for each year.', 'أضف سياسة أجور لكل سنة.'],
  },
  deleting: {
    done: ['سیاست حقوق حذف شد', 'Wage policy deleted', 'تم حذف سياسة الأجور'],
    question: [
      'فیش‌های سالی که سیاست ندارد با سیاست سالی دیگر حساب می‌شوند. اگر هیچ سیاستی نماند، مزایا و مالیات در فیش‌ها نمی‌آید.',
      'Payslips of a year without a policy go by that of another year. With no policy left, payslips have neither allowances nor taxes.',
      'تُحسب قسائم سنة بلا سياسة بسياسة سنة أخرى. وإذا لم تبقَ أي سياسة، فلن تظهر البدلات ولا الضرائب في القسائم.',
    ],
  },
  form: {
    new: ['سیاست حقوق جدید', 'New wage policy', 'سياسة أجور جديدة'],
    edit: ['ویرایش سیاست حقوق', 'Edit wage policy', 'تعديل سياسة الأجور'],
    // A function and not a fixed object: the clock is read at each call, so a call after the
    // Persian new year gives the new year even if the module was loaded before it.
    start: () => ({ year: yearMonthOf(now()).year, isActive: true }),
    fields: [
      {
        kind: 'number',
        name: 'year',
        label: ['سال (شمسی)', 'Year (Persian)', 'السنة (الهجرية الشمسية)'],
        required: true,
        problem: wageLimits.year,
      },
      { kind: 'text', name: 'title', label: words.title },
      { kind: 'heading', label: ['مبالغ پایه (تومان)', 'Base amounts (toman)', 'المبالغ الأساسية (تومان)'] },
      amount('minMonthlyBase', 'حداقل حقوق پایه ماهانه', 'Minimum monthly base wage', 'الحد الأدنى للأجر الشهري'),
      amount('minDailyWage', 'حداقل دستمزد روزانه', 'Minimum daily wage', 'الحد الأدنى للأجر اليومي'),
      amount('housingAllowance', 'حق مسکن', 'Housing allowance', 'بدل السكن'),
      amount('foodAllowance', 'بن خواروبار', 'Food allowance', 'بدل الغذاء'),
      amount('seniorityDaily', 'پایه سنوات روزانه', 'Daily seniority pay', 'علاوة الأقدمية اليومية'),
      amount('childAllowancePerChild', 'حق اولاد (هر فرزند)', 'Child allowance (per child)', 'بدل الأطفال (لكل طفل)'),
      amount('taxExemptionMonthly', 'معافیت مالیاتی ماهانه', 'Monthly tax exemption', 'الإعفاء الضريبي الشهري'),
      { kind: 'heading', label: ['ساعات کاری', 'Working hours', 'ساعات العمل'] },
      rule(
        'hourlyDivisor',
        'مقسوم‌علیه نرخ ساعتی (۱۹۲/۲۲۰)',
        'Hours that a monthly wage is divided by (192/220)',
        'الساعات التي يُقسم عليها الأجر الشهري (192/220)',
      ),
      rule('dailyHours', 'ساعت کاری روزانه', 'Working hours a day', 'ساعات العمل اليومية'),
      { kind: 'heading', label: ['فوق‌العاده‌ها', 'Premiums', 'العلاوات'] },
      rule('overtimeMult', 'ضریب اضافه‌کاری', 'Overtime factor', 'معامل العمل الإضافي'),
      rule('nightPct', 'درصد شب‌کاری', 'Night work', 'العمل الليلي'),
      rule('fridayPct', 'درصد جمعه‌کاری', 'Friday work', 'العمل يوم الجمعة'),
      rule('holidayPct', 'درصد تعطیل‌کاری', 'Holiday work', 'العمل في العطل'),
      rule('shiftTwoPct', 'نوبت‌کاری دو نوبت', 'Two shifts', 'العمل بنوبتين'),
      rule('shiftThreePct', 'نوبت‌کاری سه نوبت', 'Three shifts', 'العمل بثلاث نوبات'),
      rule('shiftNightPct', 'نوبت‌کاری با شب', 'Shifts with nights', 'النوبات مع الليل'),
      rule('overtimeTaxFlat', 'مالیات مقطوع اضافه‌کاری', 'Flat tax on overtime', 'ضريبة ثابتة على العمل الإضافي'),
      { kind: 'heading', label: ['کسورات', 'Deductions', 'الخصومات'] },
      rule('insuranceEmployeePct', 'بیمه سهم کارگر', 'Employee’s insurance share', 'حصة العامل من التأمين'),
      rule('insuranceEmployerPct', 'بیمه سهم کارفرما', 'Employer’s insurance share', 'حصة صاحب العمل من التأمين'),
      { kind: 'own', View: TaxBracketsField, missing: bracketsMissing },
      { kind: 'switch', name: 'isActive', label: activeText },
    ],
  },
};

/**
 * The records are the same object at each render, as they stand outside the component; the query
 * is a new object each time, so it can be compared by content only.
 */
export const WagePoliciesScreen = () => <RecordsPage query={{ sort: '-year' }} records={policies} />;
