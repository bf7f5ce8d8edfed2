// The form of a job. It asks for the one amount by which the job is paid and leaves all that it does not ask for as it is.
import { amountText, readAmount } from '#core/model/money.ts';
import { Employment } from '#core/model/records/employment.ts';

export interface JobForm {
  readonly employerName: string;
  readonly contractType: string;
  readonly payBasis: string;
  readonly amountText: string;
  readonly currencyId: string | null;
  readonly shiftType: string;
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
  isActive: job.isActive,
});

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
  isActive: form.isActive,
});

/** Those that are worked in now; all when none is. */
export function openJobs(jobs: readonly Employment[]): readonly Employment[] {
  const active = jobs.filter(({ isActive }) => isActive);
  return active.length > 0 ? active : jobs;
}
