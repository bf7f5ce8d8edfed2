// "نون خریدم ۵۰، یادم بنداز فردا شیر بخرم": who asks to be reminded may have told of a purchase, too.
import { everydayThings } from '#core/model/filing/everyday-things.ts';

import type { Answer } from './tool.ts';
import { withNext } from './tools/proposing.ts';
import { readingsOf } from './tools/title-runs.ts';
import type { Listener } from './understand.ts';
import { wordsOf } from './words/spelling.ts';

const reminding = /یادم|یادمون|یادآور|خبرم|بهم بگو|حواسم/u;
const paid = /(?:خرید|داد|زد)(?:م|یم)(?!\p{L})/u;
/** These are still to come, or no purchase. */
const other = /(?<!\p{L})(?:وقت|نوبت|ساعت|قرض|دارم|داریم|باید|مهلت|سررسید|چک|قسط|اومده|آمده)(?!\p{L})/u;

export function withBought({ basis }: Listener, said: string, answer: Answer | undefined): Answer | undefined {
  if (answer?.action?.type !== 'create_reminder' || answer.next) return answer;
  const { summary } = answer.action;
  const bought = said.split(/[،,؛\n]+|\.\s+/u).filter((part) => {
    if (!/[\d۰-۹]/u.test(part) || reminding.test(part) || other.test(part)) return false;
    const words = wordsOf(part).map(({ word }) => word);
    const isThing = everydayThings('hazine', words, readingsOf).length > 0;
    return (
      (isThing || paid.test(part)) && !wordsOf(summary).some(({ word }) => word.length > 2 && words.includes(word))
    );
  });
  return bought.length === 1 ? withNext(basis, answer, bought[0]!.trim()) : answer;
}
