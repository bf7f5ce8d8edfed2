// The household's facts, one question a page; each answer decides what is asked next.
import { useSetAtom } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { type FactValue, saveFact } from '#core/live/facts.ts';
import { type Facts, type FactsQuestion, nextFactQuestion } from '../logic/household-facts.ts';
import { factsAskedProvider } from '../store/asked.ts';
import { fetchFacts } from '../store/facts.ts';
import { factPages } from './fact-pages.tsx';
import type { StepProps } from './step-page.tsx';

const patienceMs = 4000;

export function FactsStep({ onNext }: StepProps) {
  const setAsked = useSetAtom(factsAskedProvider);
  const [facts, setFacts] = useState<Facts>({});
  const [question, setQuestion] = useState<FactsQuestion>();

  const ask = (known: Facts, after?: FactsQuestion) => {
    setFacts(known);
    const next = nextFactQuestion(known, after);
    if (next) return setQuestion(next);
    setAsked(true);
    onNext();
  };
  const begin = useEffectEvent((known: Facts) => ask(known));
  useEffect(() => {
    let isShown = true;
    const tooLate = new Promise<Facts>((resolve) => setTimeout(resolve, patienceMs, {}));
    void Promise.race([fetchFacts(), tooLate]).then((known) => isShown && begin(known));
    return () => {
      isShown = false;
    };
  }, []);

  if (!question) return null;
  const Page = factPages[question];
  // The person goes on at once; an answer that does not arrive is asked for again another day.
  const answer = (answers: Facts) => {
    for (const [key, value] of Object.entries(answers)) void saveFact(key, value as FactValue);
    ask({ ...facts, ...answers }, question);
  };
  return <Page key={question} onAnswer={answer} onSkip={() => ask(facts, question)} />;
}
