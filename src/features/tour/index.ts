// The guided tour: leads through a page, control by control. Its chapters come from the features.
export {
  addNext,
  backToList,
  begin,
  chapterFor,
  field,
  goIn,
  required,
  save,
  saved,
  shown,
  turnPage,
} from './logic/steps.ts';
export { startTour, tourChapter } from './views/running.tsx';
