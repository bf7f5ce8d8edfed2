// A text that appears as if somebody were typing it. Screen readers get it whole.
import { useEffect, useState } from 'react';
import { useReducesMotion } from '../theme/motion.ts';

const pause = 18;
const lettersAtOnce = 2;

export function TypingText({ text, className }: { text: string; className?: string }) {
  const isStill = useReducesMotion();
  const [typed, setTyped] = useState({ text, length: 0 });
  const length = isStill ? text.length : typed.text === text ? typed.length : 0;
  const isComplete = length >= text.length;
  useEffect(() => {
    if (isComplete) return;
    const timer = setInterval(
      () => setTyped((was) => ({ text, length: (was.text === text ? was.length : 0) + lettersAtOnce })),
      pause,
    );
    return () => clearInterval(timer);
  }, [text, isComplete]);
  return (
    <span className={className}>
      <span className="sr-only">{text}</span>
      {/* The rest keeps its room, so that nothing below moves. */}
      <span aria-hidden="true">
        {text.slice(0, length)}
        <span className="opacity-0">{text.slice(length)}</span>
      </span>
    </span>
  );
}
