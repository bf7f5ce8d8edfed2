// The words of payroll, by the codes of its records.
import { memberOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import type { DeductionKey, EarningKey } from '../logic/payslip.ts';

/**
 * Gives the payroll views their wording in Persian, English and Arabic, in that order within each
 * triple. Tables map the codes held in records to such triples; `named` turns a table into a
 * lookup for one code, and `optionsOf` turns it into the choices of a field. The texts for views
 * take `t` from the caller, so that they follow the language the component was rendered with.
 */
type Names = Readonly<Record<string, TextTriple>>;

/**
 * The keys are the codes that jobs carry. Renaming one would make jobs that hold the old code show
 * the bare code.
 */
const contractTypes: Names = {
  tamamvaght: ['تمام‌وقت', 'Full-time', 'دوام كامل'],
  parevaght: ['پاره‌وقت', 'Part-time', 'دوام جزئي'],
  saati: ['ساعتی', 'Hourly', 'بالساعة'],
  roozmozd: ['روزمزد', 'Day labour', 'عمل باليومية'],
  peymani: ['پیمانی', 'Fixed-term', 'عقد محدد المدة'],
  rasmi: ['رسمی', 'Permanent', 'دائم'],
  prozhei: ['پروژه‌ای', 'Project', 'مشروع'],
};

/**
 * 'hourly' and 'project' read exactly like 'saati' and 'prozhei' above, in all three languages.
 * The job row relies on it to show such a pair once; a change in one table alone would bring both
 * words back.
 */
const payBases: Names = {
  monthly_fixed: ['ماهانه ثابت', 'Fixed monthly', 'شهري ثابت'],
  hourly: ['ساعتی', 'Hourly', 'بالساعة'],
  daily: ['روزانه', 'Daily', 'يومي'],
  project: ['پروژه‌ای', 'Project', 'مشروع'],
};

/**
 * Used for choices alone; no lookup by code is made from it.
 */
const shiftTypes: Names = {
  none: ['بدون نوبت‌کاری', 'No shift work', 'بدون مناوبة'],
  two: ['دو نوبت (صبح/عصر)', 'Two shifts (morning/evening)', 'مناوبتان (صباح/مساء)'],
  three: ['سه نوبت (صبح/عصر/شب)', 'Three shifts (morning/evening/night)', 'ثلاث مناوبات (صباح/مساء/ليل)'],
  night: ['ترکیب با شب', 'Combined with night', 'مع مناوبة ليلية'],
};

/**
 * 'work' is the code the views test for: it brings up the times in the form and hours in place of
 * the name in the list.
 */
const dayKinds: Names = {
  work: ['کاری', 'Work', 'عمل'],
  leave: ['مرخصی', 'Leave', 'إجازة'],
  holiday: ['تعطیل', 'Holiday', 'عطلة'],
};

/**
 * Typed by the keys of the payslip, so a new earning or deduction does not compile until it has
 * its words here. That is why lineName needs no fallback.
 */
const lines: Readonly<Record<EarningKey | DeductionKey, TextTriple>> = {
  base: ['حقوق پایه', 'Base pay', 'الراتب الأساسي'],
  overtime: ['اضافه‌کاری', 'Overtime', 'العمل الإضافي'],
  night: ['فوق‌العاده شب‌کاری', 'Night premium', 'بدل العمل الليلي'],
  fridayHoliday: ['فوق‌العاده جمعه/تعطیل', 'Friday and holiday premium', 'بدل الجمعة والعطل'],
  housing: ['حق مسکن', 'Housing allowance', 'بدل السكن'],
  food: ['بن خواروبار', 'Food allowance', 'بدل الغذاء'],
  child: ['حق اولاد', 'Child allowance', 'بدل الأولاد'],
  seniority: ['پایه سنوات', 'Seniority pay', 'بدل الأقدمية'],
  shiftWork: ['فوق‌العاده نوبت‌کاری', 'Shift-work premium', 'بدل المناوبة'],
  insurance: ['بیمه (سهم کارگر)', 'Insurance (worker’s share)', 'التأمين (حصة العامل)'],
  tax: ['مالیات', 'Tax', 'الضريبة'],
};

export const lineName = (t: Texts, key: EarningKey | DeductionKey) => t(...lines[key]);

/** A code that is not known here is shown as it is. */
const named = (names: Names) => (t: Texts, code: string) => {
  const name = memberOf(names, code);
  return name ? t(...name) : code;
};
/**
 * Each lookup is bound to its table once. In English contractTypeName(t, 'rasmi') gives
 * 'Permanent', and a code 'x' without an entry gives 'x'.
 */
export const contractTypeName = named(contractTypes);
export const payBasisName = named(payBases);
export const dayKindName = named(dayKinds);

/**
 * Text keys keep the order in which they are written, so the order of a table is the order of its
 * choices: for dayKinds work, leave, holiday. Moving an entry moves the choice on screen.
 */
const optionsOf = (names: Names) => (t: Texts) =>
  Object.entries(names).map(([value, name]) => ({ value, label: t(...name) }));
export const contractTypeOptions = optionsOf(contractTypes);
export const payBasisOptions = optionsOf(payBases);
export const shiftTypeOptions = optionsOf(shiftTypes);
export const dayKindOptions = optionsOf(dayKinds);

export const hoursUnit = (t: Texts) => t('ساعت', 'hours', 'ساعة');
export const payrollTitle = (t: Texts) => t('حقوق و دستمزد', 'Payroll', 'الرواتب');
export const payslipTitle = (t: Texts) => t('فیش حقوقی', 'Payslip', 'قسيمة الراتب');
export const jobsTitle = (t: Texts) => t('شغل‌ها', 'Jobs', 'الوظائف');
export const newJobText = (t: Texts) => t('افزودن شغل', 'Add job', 'إضافة وظيفة');
export const newShiftText = (t: Texts) => t('ثبت شیفت', 'Record work', 'تسجيل العمل');
export const noJobText = (t: Texts) => t('هنوز شغلی ندارید', 'No job yet', 'لا توجد وظيفة بعد');
export const firstJobText = (t: Texts) =>
  t(
    'برای ثبت شیفت، ابتدا یک شغل اضافه کنید',
    'To record working days, add a job first',
    'لتسجيل أيام العمل أضف وظيفة أولًا',
  );
export const firstShiftText = (t: Texts) =>
  t('اولین شیفت این ماه را ثبت کنید', 'Record the first working day of this month', 'سجّل أول يوم عمل في هذا الشهر');

/**
 * Uses `tr` because it runs as the onSaved callback of a form, outside rendering, where the hook
 * that supplies `t` cannot be called.
 */
export const tellSaved = () =>
  showToast({ kind: 'success', title: tr('ذخیره شد', 'Saved', 'تم الحفظ'), duration: 3600 });
