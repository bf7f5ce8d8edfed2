// The reports of all sections in one list, as far as the person may see them, and what can be done with this one.
import { permissionSetProvider } from '#core/auth/index.ts';
import type { TextTriple } from '#core/model/language.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { type AppActionSheetTone, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';

/**
 * Shows one action sheet that lists the reports a person's permissions allow, followed by the
 * actions the calling page hands over. The table of reports is fixed; showAllReports filters it,
 * turns the rest into options and waits for the choice. A chosen report leads to its route, a
 * chosen action runs its onPress.
 */
interface Report {
  readonly icon: IconName;
  readonly title: TextTriple;
  readonly about: TextTriple;
  /**
   * Also the key of the option in the sheet, so two reports must not share a route.
   */
  readonly to: string;
  readonly tone: AppActionSheetTone;
  readonly permission: string;
}

/**
 * The order here is the order in the sheet. A permission may guard several entries, as
 * transaction_list does for the recap and the budgets.
 */
const reports: readonly Report[] = [
  {
    icon: 'auto_awesome',
    title: ['جمع‌بندی ماه', 'Monthly recap', 'ملخص الشهر'],
    about: ['خلاصه‌ی ماه در یک نگاه', 'The month at a glance', 'ملخص الشهر بنظرة واحدة'],
    to: '/app/reports/recap',
    tone: 'primary',
    permission: 'transaction_list',
  },
  {
    icon: 'insights',
    title: ['گزارش اقساط', 'Installments report', 'تقرير الأقساط'],
    about: ['تحلیل بازپرداخت', 'Repayment analysis', 'تحليل السداد'],
    to: '/app/aghsat/report',
    tone: 'info',
    permission: 'aghsat_report_summary',
  },
  {
    icon: 'pie_chart',
    title: ['گزارش دارایی‌ها', 'Assets report', 'تقرير الأصول'],
    about: ['ارزش و روند دارایی‌ها', 'Asset value and trend', 'قيمة الأصول واتجاهها'],
    to: '/app/daraei/report',
    tone: 'warning',
    permission: 'daraei_portfolio',
  },
  {
    icon: 'receipt_long',
    title: ['فیش حقوقی', 'Payslip', 'قسيمة الراتب'],
    about: ['محاسبه‌ی حقوقِ ماه', 'Monthly salary breakdown', 'احتساب راتب الشهر'],
    to: '/app/payroll/payslip',
    tone: 'primary',
    permission: 'work_shift_list',
  },
  {
    icon: 'savings',
    title: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
    about: ['سقفِ ماهانه', 'Monthly limit', 'الحد الشهري'],
    to: '/app/budgets',
    tone: 'success',
    permission: 'transaction_list',
  },
];

export async function showAllReports(actions: readonly ToolbarAction[]): Promise<void> {
  // Read once from the store as the sheet opens; a later change of permissions does not alter a
  // list already shown.
  const permissions = appStore().get(permissionSetProvider);
  const allowed = reports.filter(({ permission }) => permissions.allows(permission));
  // Reports are keyed by route and actions by label, in one list. Labels must therefore differ
  // from each other and from the routes, or the wrong entry would answer.
  const chosen = await showActionSheet({
    title: tr('همه‌ی گزارش‌ها', 'All reports', 'كل التقارير'),
    ...(allowed.length > 0 && {
      message: tr('گزارش‌های تخصصیِ هر بخش', 'Specialised reports from every module', 'تقارير متخصصة لكل قسم'),
    }),
    options: [
      ...allowed.map(({ icon, title, about, to, tone }) => ({
        key: to,
        icon,
        label: tr(...title),
        subtitle: tr(...about),
        tone,
      })),
      ...actions.map(({ icon, label }) => ({ key: label, icon, label })),
    ],
  });
  // Reports are looked up first, then actions. A result that matches neither does nothing.
  // TypeScript can't tell from some() that chosen is defined here, hence the assertion.
  if (allowed.some(({ to }) => to === chosen)) void pushRoute(chosen!);
  else actions.find(({ label }) => label === chosen)?.onPress();
}
