// Payroll: the jobs of the household, the hours worked in them, and what they pay.
import type { Feature } from '#core/navigation/index.ts';
import { openJobForm, openShiftForm } from './views/open-forms.tsx';

export const feature: Feature = {
  pages: {
    payroll: () => import('./views/payroll-screen.tsx').then((module) => module.PayrollScreen),
    'payroll-jobs': () => import('./views/jobs-screen.tsx').then((module) => module.JobsScreen),
    'payroll-payslip': () => import('./views/payslip-screen.tsx').then((module) => module.PayslipScreen),
  },
  editors: { employment: openJobForm, 'work-shift': openShiftForm },
};
