// A figure that counts up to its value, and gives nothing away while amounts are hidden.
import { useLayoutEffect, useRef } from 'react';
import { coveredAmount, formatCompactAmount, formatNumber, withSign } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';
import { glide, reducesMotion } from '../theme/motion.ts';
import { fitFigure } from './fit-text.ts';

export interface AnimatedNumberProps {
  value: number;
  suffix?: string;
  decimals?: number;
  /** Shows dots instead; the number is then nowhere on the page. */
  hidden?: boolean;
  /** Writes the number as all amounts of money are written. */
  asMoney?: boolean;
  animate?: boolean;
  className?: string;
}

const duration = 320;

export function AnimatedNumber({
  value,
  suffix,
  decimals = 0,
  hidden = false,
  asMoney = false,
  animate = true,
  className,
}: AnimatedNumberProps) {
  const language = useLanguage();
  const figure = useRef<HTMLElement>(null);
  const shown = useRef(0);
  const target = Number.isFinite(value) ? value : 0;
  const write = (number: number) =>
    withSign(asMoney ? formatCompactAmount(number, { language }) : formatNumber(number, { decimals, language }));
  const final = write(target);

  // biome-ignore lint/correctness/useExhaustiveDependencies: it counts when the text that it leads to changes
  useLayoutEffect(() => {
    const element = figure.current;
    const text = element?.firstChild;
    if (!text) return;
    const from = shown.current;
    shown.current = target;
    text.nodeValue = final;
    if (!animate || from === target || reducesMotion()) return;

    // What stands beside the figure keeps its place while it counts.
    element.style.minWidth = `${element.offsetWidth}px`;
    const show = (part: number) => {
      shown.current = from + (target - from) * part;
      text.nodeValue = write(shown.current);
      if (part === 1) element.style.minWidth = '';
    };
    show(0);
    const stop = glide(duration, show);
    return () => {
      stop();
      element.style.minWidth = '';
    };
  }, [final, animate]);

  if (hidden) return <span className={className}>{coveredAmount}</span>;
  return (
    <span className={className}>
      <span className="inline-block max-w-full align-bottom">
        <span key={final.length} ref={fitFigure} className="block">
          <bdi ref={figure} className="inline-block text-end">
            {final}
          </bdi>
          {suffix}
        </span>
      </span>
    </span>
  );
}
