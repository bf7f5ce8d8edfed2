// The household's facts, one question a page; each answer decides what is asked next.
import { useAtomValue, useSetAtom } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { type FactValue, factsProvider, saveFact } from '#core/live/facts.ts';
import { type Facts, type FactsQuestion, nextFactQuestion } from '#core/model/household-facts.ts';
import { factsAskedProvider } from '../store/asked.ts';
import { knownFacts } from '../store/facts.ts';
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
  const { value, error } = useAtomValue(factsProvider);
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), patienceMs);
    return () => clearTimeout(timer);
  }, []);
  // A server that does not say what it knows must not keep anybody waiting.
  const isKnown = value !== undefined || error !== undefined || isLate;
  const begin = useEffectEvent(() => ask(knownFacts(value)));
  useEffect(() => {
    if (isKnown) begin();
  }, [isKnown]);

  if (!question) return null;
  const Page = factPages[question];
  // The person goes on at once; an answer that does not arrive is asked for again another day.
  const answer = (answers: Facts) => {
    for (const [key, value] of Object.entries(answers)) void saveFact(key, value as FactValue);
    ask({ ...facts, ...answers }, question);
  };
  return <Page key={question} onAnswer={answer} onSkip={() => ask(facts, question)} />;
}
