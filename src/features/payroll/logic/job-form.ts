// The form of a job. It asks for the one amount by which the job is paid and leaves all that it does not ask for as it is.
import { toLatinDigits } from '#core/model/format.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { Employment } from '#core/model/records/employment.ts';

export interface JobForm {
  readonly employerName: string;
  readonly contractType: string;
  readonly payBasis: string;
  readonly amountText: string;
  readonly currencyId: string | null;
  readonly shiftType: string;
  /** The share of a full-time post, in per cent. */
  readonly workPercent: string;
  readonly childCount: number;
  readonly seniorityYears: number;
  readonly syncTransaction: boolean;
  readonly isActive: boolean;
}

type AmountField = 'baseSalary' | 'hourlyRate' | 'dailyRate';

const amountFieldOf = (payBasis: string): AmountField =>
  payBasis === 'hourly' ? 'hourlyRate' : payBasis === 'daily' ? 'dailyRate' : 'baseSalary';

/** What the job pays for an hour, a day or a month. */
export const rateOf = (job: Employment): number => readAmount(job[amountFieldOf(job.payBasis)]);

export const formOfJob = (job: Employment): JobForm => ({
  employerName: job.employerName,
  contractType: job.contractType,
  payBasis: job.payBasis,
  amountText: rateOf(job) > 0 ? job[amountFieldOf(job.payBasis)] : '',
  currencyId: job.currencyId,
  shiftType: job.shiftType,
  workPercent: String(Math.round((job.workRatio > 0 ? job.workRatio : 1) * 100)),
  childCount: job.childCount,
  seniorityYears: job.seniorityYears,
  syncTransaction: job.syncTransaction,
  isActive: job.isActive,
});

/** Undefined for what is no share of a post. */
export function workPercentIn(text: string): number | undefined {
  const percent = Number(toLatinDigits(text).trim());
  return Number.isInteger(percent) && percent >= 1 && percent <= 100 ? percent : undefined;
}

/** Whoever is paid by the hour or day is paid for just that; a salary knows how much of a post it is for. */
export const hasWorkPercent = ({ payBasis }: Pick<JobForm, 'payBasis'>) => amountFieldOf(payBasis) === 'baseSalary';

/** Allowances come with a salary only. */
export const hasAllowances = ({ payBasis }: Pick<JobForm, 'payBasis'>) => payBasis === 'monthly_fixed';

export const newJobForm = (currencyId: string): JobForm => ({
  ...formOfJob(Employment.read({ id: '' })),
  currencyId,
});

export const jobOfForm = (form: JobForm, before: Employment): Employment => ({
  ...before,
  employerName: form.employerName.trim(),
  contractType: form.contractType,
  payBasis: form.payBasis,
  [amountFieldOf(form.payBasis)]: amountText(readAmount(form.amountText)),
  currencyId: form.currencyId,
  shiftType: form.shiftType,
  workRatio: (workPercentIn(form.workPercent) ?? 100) / 100,
  childCount: form.childCount,
  seniorityYears: form.seniorityYears,
  syncTransaction: form.syncTransaction,
  isActive: form.isActive,
});

/** Those that are worked in now; all when none is. */
export function openJobs(jobs: readonly Employment[]): readonly Employment[] {
  const active = jobs.filter(({ isActive }) => isActive);
  return active.length > 0 ? active : jobs;
}
