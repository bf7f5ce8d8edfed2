// "قسط یخچالو زدم الان", "قسط ماشین دو ماه عقب بود، جفتشو با هم دادم": an installment was paid, whatever is told around it.
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { payInstallment } from '../plan-drafts.ts';
import { type Clause, clausesOf, onlyOf, withNext } from './clauses.ts';
import { cameBy } from './people.ts';

const ofLoan = /^(?:قسط|اقساط|وام)/;

/** "امروز پرداخت شد" */
const isPaid = ({ deed }: Clause) =>
  deed?.verb === 'شد' && deed.tense === 'then' && !deed.isNot && /^(?:پرداخت|واریز|کسر)$/.test(deed.noun);

export function installmentPaid(question: Question): Answer | undefined {
  const { reading } = question;
  const clauses = clausesOf(reading);
  const speaksOfIt = ({ from, to }: Clause) => reading.words.slice(from, to).some(({ word }) => ofLoan.test(word));
  const about = clauses.find(speaksOfIt);
  const paid = clauses.find((clause) => (cameBy(clause) === false && clause.deed?.who === 'me') || isPaid(clause));
  if (!about || !paid || clauses.indexOf(about) > clauses.indexOf(paid)) return;
  const told = withNext(clauses, paid);
  return payInstallment(question.within(onlyOf(reading, about === paid ? [told] : [about, told])));
}
