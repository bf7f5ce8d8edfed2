// The figure for which one came: large, on one line, and smaller where its place is too narrow. It is never cut.
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { Amount } from './amount.tsx';

export interface KeyFigureProps {
  /** As the money writer gave it. */
  text: string;

  /** A part stands within a card that says more than this, or amid a chart. */
  of?: 'page' | 'card' | 'record' | 'part';
  isCentered?: boolean;
  /** Its colour, as a class. */
  className?: string;
  /** Known to everybody, as a price is: it stays while amounts are hidden. */
  isPublic?: boolean;
}

const looks = {
  page: 'text-headline font-extrabold',
  card: 'text-title font-extrabold',
  record: 'text-body-large font-extrabold',
  part: 'text-body font-bold',
} as const;

export const KeyFigure = ({ text, of = 'page', isCentered, className = '', isPublic }: KeyFigureProps) => (
  <span className={`block w-full ${looks[of]} ${className}`}>
    {/* Another text is measured anew. */}
    <span className={`block ${isCentered ? 'mx-auto' : ''}`} key={text} ref={fitFigure}>
      <Amount isPublic={isPublic} text={text} />
    </span>
  </span>
);
