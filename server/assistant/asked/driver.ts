// What the taxi driver and the hairdresser ask: whose money it is, though no account bears his name.
import type { Books } from './books.ts';
import { asks, type Checked } from './checked.ts';

/**
 * These are account titles as the household stores them, not the short names its ids are made
 * from. Whose money it is follows from this split alone, since no account is titled with his name;
 * retitling an account there means changing it here.
 */
const his = ['کارت کار', 'جیب'];
const hers = ['کارت الهام'];

/**
 * Sums that the books can work out are asked of them, so they follow the records. The plain
 * numbers and dates do not: the records are dated back from the moment of the run, so those hold
 * for one date and one sequence of draws.
 */
export const driver = (books: Books): readonly Checked[] => {
  // Taken off the object and called bare, so these functions must work without this.
  const { earnedOn, earned, earnedFor, spentFrom, spent, spentFor, thisWeek, thisMonth, lastMonth, yesterday } = books;
  const [mehr, aban, azar] = [books.month(7), books.month(8), books.month(9)];
  // Rows that begin with a plus lean on the one before, so their order matters. A number is met by
  // an equal figure in the answer, separators dropped: 2٬340٬000 counts as 2_340_000. Signs are
  // not read, which is why the balance of جیب, below zero here, is negated: a negative number
  // could never match.
  return [
    ['این هفته چقد کار کردم؟', earnedOn(thisWeek, ...his)],
    ['+ خانمم چی؟', earnedOn(thisWeek, ...hers)],
    ['الهام این ماه چقد درآورده', earnedOn(thisMonth, ...hers)],
    ['+ ماه پیش چقد بود؟', earnedOn(lastMonth, ...hers)],
    ['سعید دیروز چقد کار کرده؟', earnedOn(yesterday, ...his)],
    ['تو آذر کدوم روز از همه بیشتر کار کردم', '5 آذر', 2_340_000],
    ['مهر بیشتر کار کردم یا آبان؟', earnedOn(mehr, ...his), earnedOn(aban, ...his)],
    ['من آذر بیشتر درآوردم یا الهام', earnedOn(azar, ...his), earnedOn(azar, ...hers)],
    // On his phone only she can ask so.
    ['این ماه من بیشتر درآوردم یا سعید', asks],
    ['آذر روی هم چقدر درآمد داشتیم', earned(azar)],
    ['آذر از تاکسی چقدر درآوردم', earnedFor(azar, 'تاکسی')],
    ['امسال از شینیون چقدر گرفتیم', earnedFor(books.thisYear, 'شینیون')],
    ['خودم آذر چقدر خرج کردم', spentFrom(azar, ...his)],
    ['از کارت الهام آذر چقدر خرج شد', spentFrom(azar, ...hers)],
    ['الهام آذر از کارتش چقدر خرج کرد', spentFrom(azar, ...hers)],
    ['چقدر پول تو کارتشه الهام', books.balance('کارت الهام')],
    ['آذر چقدر خرج کردیم', spent(azar)],
    ['امسال برای آرتین چقدر خرج کردیم', spentFor(books.thisYear, 'آرتین')],
    ['به الهام چقدر پول دادم امسال', spentFor(books.thisYear, 'الهام')],
    // Who has no employer worked whenever money came in; what it cost to earn is taken off, and need is told by the names.
    ['این ماه چند روز کار نکردم', '4 روز نه', '5 دی'],
    ['بعد پول بنزین آذر چقد از تاکسی برام موند', 33_390_000],
    ['بهترین روزم تو پاییز کدوم بود', 'درآمد', 4_770_000],
    ['پردرآمدترین روزم تو تاکسی این ماه', 2_060_000, '10 دی'],
    ['چند درصد درآمد تاکسیم میره بنزین', '5٪', 'کارکرد تاکسی'],
    ['چقدر از خرج آذر ضروری نبود', 7_430_000],
    ['بهترین ماه تاکسیم کدوم بود؟', 'خرداد', 42_090_000],
    ['کدام ماه امسال درآمد ما از همه کمتر بود؟', 'کمترین: تیر', 39_400_000],
    ['چه روزی این ماه بیشتر از همه درآوردم', '2 دی', 2_540_000],
    ['میوه آذر چند شد', 760_000],
    ['موجودی کارتم', books.balance('کارت کار'), 'کارت کار'],
    ['چقدر پول تو کارت خانمم هست', books.balance('کارت الهام')],
    ['چقدر پول نقد دارم', -books.balance('جیب')],
    ['به حاجی چقدر بدهکارم', 20_000_000],
    ['کلاچ چند شد', books.lastPrice('کلاچ')],
    // Nobody there ever said what is a need.
    ['کجا میتونم کمتر خرج کنم', 'هدیه و مهمانی'],
    ['آخرین بار کی روغن ماشینو عوض کردم؟', books.lastDay('تعویض روغن')],
    ['از کارت کار پنج تومن بریز به کارت الهام', 'create_transfer', 5_000_000, 'کارت کار', 'کارت الهام'],
    ['با کارت الهام پوشک خریدم ۶۸۰', 'create_transaction', 680_000, 'کارت الهام', 'فرزند'],
    ['بنزین زدم ۲۰۰ تومن از کارتم', 'create_transaction', 200_000, 'کارت کار'],
    ['قسط گوشی الهامم دادم', 'create_installment_payment', 3_000_000, 'گوشی الهام'],
  ];
};
