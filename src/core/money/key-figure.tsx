// The figure for which one came: large, on one line, and smaller where its place is too narrow. It is never cut.
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { Amount } from './amount.tsx';

export interface KeyFigureProps {
  /** As the money writer gave it. */
  text: string;

  of?: 'page' | 'card' | 'record';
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
} as const;

export const KeyFigure = ({ text, of = 'page', isCentered, className = '', isPublic }: KeyFigureProps) => (
  <div className={`w-full ${looks[of]} ${className}`}>
    {/* Another text is measured anew. */}
    <span className={`block ${isCentered ? 'mx-auto' : ''}`} key={text} ref={fitFigure}>
      <Amount isPublic={isPublic} text={text} />
    </span>
  </div>
);
