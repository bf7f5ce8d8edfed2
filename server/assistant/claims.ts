// "مرغ ماهی سه تومن میشه، درسته؟", "من میگم دو تومن، حق با کیه": a figure that somebody believes is to be checked, and limits nothing.
import type { Reading } from './reading.ts';

const verdicts =
  /(?:^|\s)(?:درسته|درست(?:ه)? یا نه|راسته|درست میگ\S+|درست میگه|درست حساب کرد\S*|راست میگ\S+|حق با (?:کی\S*|من\S*)|کی راست میگه|اشتباه میکن\S*|اشتباه می‌کن\S*)\s*[؟?]*\s*$/u;
const opinions = /(?:^|\s)(?:حق|با|من|راست|درسته|درست)(?=\s|$)/u;

/** The question behind it; undefined where nobody claims a figure. */
export function withoutClaim(reading: Reading): Reading | undefined {
  const { text, words, amounts, counts, unknown, heard } = reading;
  const found = verdicts.exec(text);
  if (!found || amounts.length === 0) return;
  const isVerdict = (at: number) => words[at]!.from >= found.index;
  return {
    ...reading,
    amounts: [],
    counts: counts.filter(({ unit }) => unit !== ''),
    unknown: unknown.filter((word) => !isVerdict(words.indexOf(word)) && !opinions.test(word.word)),
    heard: [
      ...heard.filter(({ from, marks }) => !isVerdict(from) && !marks.includes('must')),
      // It asks how much that really was.
      { marks: ['sum'], from: words.length, to: words.length },
    ],
  };
}
