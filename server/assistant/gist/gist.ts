// "واسه رستوران چیزی مونده یا تمومش کردیم؟ بچه‌ها پیتزا میخوان": people tell more than they ask. Where a few words show surely what
// somebody is after, the question is cut down to what decides it (names, times, amounts), and the rest is let go.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { addMonths, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../household.ts';
import type { Heard, Reading } from '../reading.ts';
import { costOf, isOfMoney, partsOf } from '../tools/cost.ts';
import { spelled } from '../words/spelling.ts';
import type { SpokenTime } from '../words/times.ts';
import { verbOf } from '../words/verbs.ts';
import { withGoalSums } from './goal-sums.ts';
import { goalsIn, kindsOf } from './kinds.ts';
import { signsIn } from './signs.ts';
import { aYear, feast, feastIn, isOfPast, nextOf } from './when.ts';

/**
 * The intent, what has to be said for it ("a/b" is one of them, "!a" none), and what of the sentence decides the answer: kinds of
 * names, "@time", "@cost", and marks; "+sum" adds one that was said in other words. "^" holds before anybody else is asked.
 */
const table = `
  cut_down     | ^ | trims !@gone !done !source                                           |
  goals        |   | goal share/list/how/sum !@figure !done !@name !@gone          |
  goals        | ^ | goal where/which !ends !when !next !most !late !@figure !done !@name !@gone !@account    |
  goals        | ^ | @goals inTime/enough/may !@figure !done !@gone !sum           | +late
  goals        | ^ | @goal @sofar past aside/saved !sum !@figure                 | @goal @time +saved
  goals        | ^ | goal late !@figure !done                                  | @goal late
  thing:goal   | ^ | @goal half !done !@figure !aMonth | @goal +share
  goals        | ^ | @goal @sofar/@gone past sum aside/saved/record !@figure !must !aMonth | @goal @said +saved
  goals        | ^ | @goal @sofar/@gone past aside/saved/onto @figure @asked !sum !must !aMonth !if | @goal @said +saved
  goals        | ^ | @goal @sofar/@gone past came/gave/paid @asked !sum !must !aMonth !if !bought !sold !loans !@counts | @goal @said +saved
  thing:goal   | ^ | @goal @cost inTime if !aMonth !@ofRule !done !sells !@counts !owing | @goal @cost +if
  thing:goal   | ^ | @goal inTime share !aMonth !done !@figure !@ahead !buys !if | @goal share
  thing:goal   | ^ | @goal inTime sum !must !may !aMonth !done !@figure !@ahead !when !left !lacking | @goal +saved +sum
  thing:goal   | ^ | @goal count !when inTime/can/may/possible/buys !done !@figure !@gone !sum !aMonth | @goal +enough +when
  thing:goal   | ^ | @goal count lasts !done !@figure !sum !aMonth !past !left !saved | @goal +enough +when
  thing:goal   |   | @goal when/ends inTime/can/may/possible/buys !done !@figure !@gone !sum !aMonth | @goal +enough +when
  thing:goal   | ^ | @goal @cost aMonth @ahead inTime/enough/can/possible/buys !when !done !owing !loans !sum !@counts | @goal @cost @time aMonth +when
  thing:goal   | ^ | @goal @cost aMonth when/ends/inTime/if !done !owing !loans !sum !@counts | @goal @cost aMonth +when
  thing:goal   |   | @goal @cost aMonth !done !sum !@counts | @goal @cost aMonth +when
  thing:goal   | ^ | @goal @cost aside/onto if !aMonth !done !sells !@counts | @goal @cost +if
  thing:goal   |   | @goal @cost aside/onto !aMonth !done !sells !@counts | @goal @cost +if
  thing:goal   |   | @goal @asset sells !done !@counts | @goal @asset @count +sold +enough +can
  thing:goal   | ^ | @goal @ahead aside inTime sum must/may/provides !aMonth !done !@figure !@gone !past !lacking !left | @goal @time +aMonth +sum
  thing:goal   | ^ | @goal aMonth sum !done !@figure !@gone !profit !loans !cheques !owing | @goal @time aMonth sum
  goals        | ^ | @goal ahead !sum !done !@figure !@ahead | @goal +late
  thing:goal   | ^ | @goal @twice lacking/left/lacks !done !@figure !@gone !aMonth | @goal +saved +sum
  thing:goal   | ^ | @goal lacking !done !@figure !@gone | @goal +left
  thing:goal   | ^ | @goal @ahead inTime/enough/late/can !sum !done !@figure !@counts | @goal @time +enough
  thing:goal   |   | @goal inTime/enough/late !sum !done !@gone !sells !@counts | @goal +enough +when
  thing:goal   |   | @goal @ahead @asked !sum !@figure !sells !@counts | @goal @time +enough
  thing:goal   |   | @goal left/lacks !done !@counts | @goal +left
  thing:goal   | ^ | @goal sum/how/saved !last !done !spending !price !priced !@figure !@time !@account !sells !aMonth !may !left !when !enough !bought !@counts | @goal +saved +sum
  thing:goal   |   | @goal sum/how/list/saved !done !spending !price !@counts | @goal +saved +sum
  runs_short:habits | | @category forgoes left/outlook/lasting !aMonth !aYear !done !@gone !past | @category +without
  spent        |   | @thing forgoes aMonth sum/left/aside !done !@figure        | @thing +aMonth +sum +spending
  spent        |   | @thing forgoes aYear sum/left/aside !done !@figure         | @thing +aYear +sum +spending
  budgets      | ^ | @budgeted budget spending may/shouldBe sum !done !@figure !can !cap !set !do | @budgeted
  thing:budget | ^ | budget sum spending !@category !@figure !may !can !possible !exceeded !exceeds !left !do !set !@gone !less | budget +sum
  thing:budget | ^ | budget together !@category !@figure !may !can !exceeded !exceeds !left !do !set !@gone | budget +sum
  thing:budget |   | @budgeted budget share                                 | @budgeted budget share
  thing:budget |   | @budgeted cap sum                                      | @budgeted +budget +sum
  budgets      |   | @budgeted left/enough/bearable/ends/exceeded/can !done !@account !spending !category !@gone !cheques !loans !owing | @budgeted
  budgets      | ^ | @budgeted @cost budget bearable/exceeds/may/enough !done !do !@account !@gone !cheques !loans !owing | @budgeted @cost
  thing:budget | ^ | @budgeted budget inTime/lasting/enough monthEnd !@figure !done !@gone !which !sum | @budgeted @time budget +enough
  budgets      | ^ | @budgeted @cost exceeds may/buys/purchase !done !do !@account !@gone !cheques !loans !owing | @budgeted @cost +budget
  budgets      | ^ | @budgeted budget left/enough/exceeded/exceeds/ends/judged !@figure !@gone !do !can !may !which !cheques !loans !owing | @budgeted
  budgets      | ^ | budget @category fits/bearable !done !do !@budgeted !@account | @category +budget
  budgets      | ^ | @category fits !done !@account !@gone !cheques !loans !owing | @category +budget
  budgets      |   | budget @category bearable/enough/left/own/exceeds !done !do !@account !@figure !@gone !cheques !loans !owing | @category +budget
  budgets      | ^ | budget exceeds/exceeded @time !@sofar !@name !@figure !do !set | @said +exceeded
  budgets      | ^ | budget which/byCategory exceeds !@name !@figure !@gone !do !set |
  budget_runs_out | | budget which/byCategory ends/broke !@name !@gone !@figure                |
  budget_ideas:one | ^ | @thing budget sum shouldBe/may/must !spending !aDay !aWeek !can !possible !exceeds !@figure !do !done !cap !exceeded !left | @thing
  budgets      | ^ | budget exceeds/exceeded !@thing !@figure !which !byCategory !done !@gone !do !set  |
  budgets      |   | budget spending/compare/exceeded !@name !@gone !@figure !do     |
  budgets      | ^ | @expense budget exceeded/exceeds/judged !@figure !@gone !do !can !may !which !cheques !loans !owing !@budgeted | @category +budget
  budgets      |   | @expense bearable/can spending sum !@budgeted !@figure !done !@account !@gone !cheques !loans !owing !aMonth | @category +budget
  budgets      |   | @budgeted budget may/possible !done !@gone !cheques !loans !owing | @budgeted
  budgets      |   | @category own sum !done !@account !@asset !@belonging !spending !income !loans !cheques !@gone !cheques !loans !owing | @category +budget
  thing:source | ^ | source @cost !done !@goal !cheques !loans !owing !when | @cost +which
  thing        |   | which account @cost may !done !@goal                       | which account @cost
  thing        | ^ | @account @payable left !done !@figure                     | @account @payable +after +left
  commitments  | ^ | aMonth dues sum/list !@name !@figure !@time !aside !saved !savings !goal !loans !spending !income !can !done !inTime |
  cheques_covered | ^ | cheques bearable/enough !which !most !@payable !@figure !done !when !sum !got !toMe !if !budget | @time
  dues_covered | ^ | @payable possible cheques/loans/owing settles !when !done !if !@figure | @payable @account
  dues_covered |   | @payable bearable/enough !done !lent !if !when !got         | @payable @account
  capacity     | ^ | @asset aMonth/aWeek/aDay @cost sum !done !@goal !spending !price | @asset @cost @time aMonth aWeek aDay
  capacity:until | ^ | savings @later sum !aside !profit !came !requires !@goal !done !past !spending !@figure !@account !income !aMonth | @time savings
  capacity:until | ^ | aside/saved @later sum !@goal !done !past !spending !aMonth !aWeek !aDay !must !@feast !@costs | @time @cost
  capacity:when | ^ | @cost when purchase/possible/buys/can !@goal !@time !done !aMonth !aWeek !aDay !@payable !loans !cheques !paid !owing | @cost
  capacity:when | ^ | savings @cost when !@goal !@time !done !aMonth !aWeek !aDay | @cost
  capacity:when | ^ | aside/saved @cost when/ends/lasts !@goal !@time !done !aMonth !aWeek !aDay !@payable | @cost
  capacity     | ^ | savings aMonth/aWeek/aDay @cost @ahead less/more !@goal !done !past | @cost @time aMonth aWeek aDay savings
  capacity     | ^ | savings/aside aMonth/aWeek/aDay @cost @ahead sum/list if !@goal !done | @cost @time aMonth aWeek aDay
  capacity     | ^ | @costs aMonth/aWeek/aDay when/count/ends/lasts !done !@goal !@thing  | @costs aMonth aWeek aDay when
  capacity     | ^ | aside/saved aMonth/aWeek/aDay @cost @ahead sum !can !done !@goal !past | @cost @time aMonth aWeek aDay savings
  capacity     | ^ | @cost @far inTime/enough !done !@goal !@account !@payable !@asset !@budgeted | @cost @time
  capacity     |   | savings @cost @ahead inTime/enough !done !@goal !@account       | @cost @time
  capacity     |   | aside @cost @ahead !done !@goal                         | @cost @time aMonth aWeek aDay sum
  capacity     |   | aMonth/aWeek sum @cost @ahead !done !@goal !spending        | @cost @time aMonth aWeek aDay sum
  capacity     |   | aside @cost aMonth/aWeek/aDay sum !done !@goal             | @cost aMonth aWeek aDay
  capacity     |   | income spending sum !@time                             | income spending
  capacity     | ^ | income spending lasting/inTime/enough !@time !@figure !@name !done | income spending
  capacity:loans | ^ | newDue sum/howFar !@payable !@figure !@time !done !paid !left !record !remind |
  runs_short   | ^ | surplus !aMonth !@gone !@figure !@matter !done !past          |
  capacity     | ^ | surplus aMonth !@gone !@figure !@matter                     |
  thing        | ^ | @wages afterDues left !account !@account !@figure !@time !done !aMonth | @wages @payable @category loans left
  runs_short:account | ^ | @account left/enough/outlook/short/lasting @ahead !done !@figure !cheques !loans !owing !income !savings !afterDues !if !@gone | @account @time
  runs_short:after | ^ | afterDues @payable cheques/loans/owing left/outlook !@figure !@time !monthEnd !done !@account | @payable
  runs_short:after | ^ | both cheques left/outlook/if/enough/own !@figure !@time !done !when | cheques
  capacity     | ^ | afterDues aMonth/income/earns left/sum/arrives !aside !saved !@time !@figure !@account | +dues
  runs_short   | ^ | flows @soon !past !done !@figure !@name                   | @time
  review       | ^ | inOut @time !@soon !done !@figure !@name                  | @said
  runs_short   | ^ | left @soon sum/list !@name !@figure !done !past !spending !loans !cheques !owing !income !savings !aside !account | @time
  runs_short   | ^ | requires @soon sum !@thing !@figure !done !past !@goal !@payable !@feast | @time
  runs_short   | ^ | state @soon/@later !judged !done !@figure !past !@account !@asset !@goal     | @time
  runs_short   | ^ | noSpending left/own/monthEnd/aside sum/left/list !@gone !done !@figure !past | @time
  runs_short:rate | ^ | spending aDay/aWeek @cost left/enough/outlook/own/lasting !done !@goal !aside !@expense | @cost aDay aWeek
  runs_short:rate | ^ | aDay @cost lasting/enough/outlook monthEnd !done !@goal !aside !@name | @cost aDay
  runs_short:put_off | ^ | postpones @payable cheques left/sum/outlook !done !late | @payable cheques
  a_day        | ^ | afterDues aDay left/sum !@gone !@figure !done !past        |
  a_day:month  | ^ | howFar spending can/possible @sofar !aDay !aWeek !@figure !done !@expense !@payable |
  a_day:month  | ^ | monthEnd spending may/can/afterDues sum !aDay !aWeek !@gone !@figure !done !@name !noSpending |
  runs_short   | ^ | afterDues left/outlook !toPay !aMonth !income !earns !@gone !@figure !@account !done |
  runs_short:other | ^ | rents @rule bearable/can/possible/enough/outlook @cost !if !done !paid !cheques !@time !aDay | @rule @cost
  balances     | ^ | @account inside @cost !if !can !may !possible | @account
  afford:monthly | ^ | @costs aMonth can/may/possible/bearable/buys !aside !saved !when !ends !lasts !or !done !@goal !goal | @costs aMonth
  afford       | ^ | @cost lends possible/bearable/can/may/or/broke/@asked !done !past !which !who !when !sum !count !@goal !owed | @cost @account outlook +can
  afford       | ^ | @cost purchase possible/bearable/can !done !which !@goal !aside !sum !count !if | @cost @time aMonth outlook +can @purse
  afford       | ^ | @cost purchase/buys left/outlook !done !aside !which !owing !@goal !if !@payable | @cost @time aMonth outlook +can @purse
  afford       | ^ | @cost may or !@payable !done !aside !sum !which !owing !@goal !sells | @cost @account @time aMonth outlook +can
  afford       | ^ | @cost extra !done !@goal !which !where !@payable | @cost @time aMonth +can @purse
  afford       | ^ | @cost own @asked !sum !done !which !where !when !@goal !@asset !@belonging !@account !cheques !loans !owing !owed !count !budget !dues !paid !when | @cost @time +can @purse
  afford       |   | @cost parts !done !@goal                                | @cost @time +can @purse
  afford       |   | @cost sells @asset !done                                | @cost @asset @count +sold +can @purse
  afford       | ^ | @asset @account bearable !@cost !done !sells !sum !left | @asset @account @count +can
  afford       |   | @asset bearable/possible !@cost !done !sells !sum !own !left  | @asset @account @count +can
  afford       | ^ | @cost buys possible !done !aside !sum !count !which !owing !@goal !if      | @cost @time aMonth outlook +can @purse
  afford       | ^ | @cost broke may/buys !@payable !done !which !@goal !aside        | @cost @account @time aMonth outlook +can
  afford       | ^ | @cost wished @asked !@payable !done !aside !sum !which !owing !@goal !goal !budget !@asset !@person | @cost @time aMonth +can @purse
  afford       |   | @cost possible !@payable !done !which !owing !@goal !goal !budget !sum | @cost @account @time aMonth +can
  afford       | ^ | @cost may/buys or !@payable !done !aside !sum !which !owing !@goal | @cost @account @time aMonth outlook +can
  afford       | ^ | @cost may possible !@payable !done !aside !sum !count !which !owing !@goal | @cost @account @time aMonth outlook +can
  afford       | ^ | @cost bearable !@payable !done !which !@goal !aside !sum !owing              | @cost @account @time aMonth outlook +can
  afford       | ^ | @cost bearable !cheques !loans !owed !@person !done !which !@goal !aside !sum !owing              | @cost @account @time aMonth outlook +can
  afford       |   | @cost may inTime/enough/outlook !done !@goal !@payable !which    | @cost @account @time aMonth outlook +can
  afford       |   | @cost if left !done                                     | @cost @account @time aMonth outlook +can
  afford:price | ^ | purchase possible/can/bearable/money !@figure !@goal !@asset !@account !done !sum !when !which !where !owing !aMonth !how !@gone !budget !loans !cheques |
  afford:price |   | reaches !@figure !@goal !@asset !@account !done !sum !@ahead !@feast !@payable !monthEnd |
  afford:price |   | buys possible/can/bearable/money @thing !@figure !@goal !@asset !@account !done !sum !when !which !where !owing !aMonth !how !@payable !@gone !budget !@person |
  health:compared | ^ | left more/less/judged/compare @gone past !@matter !@figure !spending !income !loans !savings !aside !budget | @said
  health:compared | ^ | state judged !@figure !@account !@asset !@goal !@payable !budget !done !spending !income !why !assets !savings !loans | @said
  goals        |   | inTime @ahead/@feast !broke !@name !@figure !done !past !spending !income !savings !payday |
  reserve      |   | jobless                                                |
  reserve      |   | reserve/lasts !when !@figure !@payable !@goal !@ahead       |
  cut_down     | ^ | where less !@gone !done !@asset !price !@figure              |
  health       |   | rich @asked !@figure                                    |
  runs_short   | ^ | @sofar left list !budget !@category !@figure !done !past !spending !loans !@goal !@budgeted !@account !@payable !income |
  runs_short   | ^ | freeMoney !@figure !done !@payable                                 |
  a_day        | ^ | aDay/aWeek spending can/may sum !@gone !@figure !done !@expense | aWeek
  a_day        |   | aDay/aWeek spending may !@gone !@figure !@expense        | aWeek
  a_day        | ^ | spending allowed/possible/money sum !@figure !@gone !done !@expense !income !@asset !aMonth !monthEnd | aWeek
  a_day        | ^ | spending money may !@figure !@gone !done !@expense !income !@asset !aMonth !monthEnd !@account |
  a_day        | ^ | aDay shouldBe/may sum !@figure !@gone !done !@expense !income !aside !saved !savings !owing !loans !@payable | aWeek
  a_day        | ^ | spending may sum !@figure !@gone !done !@expense !why !income !@asset !less !remind |
  a_day        |   | spending possible/can sum !@gone !@figure !@expense       |
  capacity:nowruz | ^ | @feast provides sum !can !possible !@goal !@figure !done !past |
  spent        | ^ | if @thing forgoes sum aside/saved !@figure !@asset !must !aYear !done !@goal | @thing +aMonth +sum +spending
  spent        | ^ | @thing provides sum !@payable !spending !@sofar !if !@feast !@goal !@figure !done !past !@account !@asset !@wages !cheques !loans !budget !@times | @thing @yearBack +sum +spending
  saved:each   | ^ | aside/savings/saved @times sum/compare/compared/more/less !may !must !@goal !@figure !@account !@asset !@thing !spending !income | @said
  saved:each   | ^ | aside/saved @gone compare/compared/more/less !may !must !@goal !@figure !@account !@asset !@thing !spending !income !assets !own !savings | @said
  saved        | ^ | savings sum @sofar/@gone !own !left !balance !can !may !must !enough !account !@account !@figure !@goal !@thing !profit !compared !judged !spending !income !compare !more !less !mean !share !most !when !if | @said +saved
  saved:months | ^ | aside/savings/saved most byMonth !must !may !can !if !@goal !@figure !@account !@thing !spending !income |
  saved:share  | ^ | share income/earns/@wages aside/savings/saved !spending !@goal !@figure !can !possible !if   | @said
  saved:usual  | ^ | mean aside/savings/saved @gone/@sofar !goal !@thing !@figure !spending !income !assets | @said
  saved:usual  | ^ | aMonth/mean/aYear aside/savings/saved sum !profit !bearable !shouldBe !may !can !possible !must !if !@thing !@matter !@figure !@time !done !goal !spending !income | aYear
  saved:usual  | ^ | aMonth income/earns/@wages aside/savings/saved sum/share !can !possible !may !must !if !@time !@matter !@figure !done |
  saved:usual  | ^ | aside @asked !loans !owing !cheques !aMonth !enough !lasting !left !inTime !past !done !sum !may !can !possible !must !when !where !which !own !left !@name !@figure !@time !done !goal !spending !income !how |
  capacity:loans | ^ | loans can/possible/bearable/may/fits sum/howFar/more/fits !@account !@payable !or !record !remind !@figure !when !done !@time !which !paid !left !next |
  capacity     | ^ | aside possible/can sum !if !@matter !@figure !@time !done !goal !spending !must !past !when !where |
  capacity     | ^ | aMonth/aYear aside/savings/saved may/can/possible/bearable/shouldBe sum/share !if !@matter !@figure !@time !done !goal !spending !must |
  capacity     | ^ | aMonth income/earns left sum/share !@figure !@time !done !spending !afterDues !may !loans !@payable |
  runs_short:missing | ^ | if @awaited missing !@figure !done !why !@counts !cheques !loans | @awaited
  runs_short:missing | ^ | if @awaited cheques missing !@figure !done !why !@counts !loans | @awaited cheques
  runs_short:spending | ^ | if spending share/half becomes !@name !@thing !@cost !done !past !@goal | @count
  runs_short:other | ^ | if @rule becomes @cost !done !cheques | @rule @cost
  runs_short:other | ^ | if @rule share becomes/compare !done !cheques | @rule @count
  capacity     | ^ | @sofar aside/savings/saved can/possible !@figure !@name !done !past !spending | @time
  saved        |   | aside/savings @sofar !@figure !may !can !@goal !profit              | @time
  saved        | ^ | aside sum @gone !saved !savings !@name !@goal !@figure !@account !@ahead                | @then
  saved        |   | left/broke/outlook @gone !why !where !@ahead !@figure !@account !@budgeted !done !if | @then
  runs_short:runway | ^ | runsOut when/ends !why !@figure !@matter !done !past |
  runs_short   | ^ | short/lasting @soon !@matter !@figure !done !past !if | @time
  runs_short   |   | broke @ahead !done !why !if !cheques !owing !past | @time
  runs_short   |   | monthEnd left/enough/outlook/balance/own !why !cheques !owing !@gone !@figure !@payable !past |
  runs_short   |   | monthEnd broke !why !if !cheques !owing !@gone !@figure !past |
  runs_short   |   | monthEnd @asked !@name !@figure !done !spending !income !why !when !@gone !past |
  balances     | ^ | @cash sum !@asset !done !paid !bought !gave !if !@figure !spending !@gone        | @cash
  balances     | ^ | @account account sum !done !spending !paid !bought !if !afterDues !@figure !@time !@payable !@asset !income !transfers !came | @account
  balances     | ^ | savings judged @sofar !spending !income !@goal !assets !@figure !may !can | @said savings +compare
  balances     | ^ | savings compared @gone !spending !income !@goal !assets     | @account @then savings +compare
  balances     | ^ | own/balance/money compared/more/less @gone !spending !income !earns !@name !paid !bought !assets !loans !owing !cheques | @then savings +compare
  balances     |   | own/balance/money then/compared @gone !spending !income !earns     | @account @then savings +compare
  balances     |   | @account own/left/sum/balance !done !spending !if !afterDues !@figure !@gone !@payable !@asset | @account
  reserve      | ^ | reserve savings !@figure !done !@gone !own                      |
  balances     | ^ | savings own/sum/left/balance !reserve !aMonth !done !spending !may !if !@figure !@time !saved !income !profit !@goal !can !enough !count !@asset !loans !paid !most !less !more !which !total !compare !@cash !@account | savings
  balances     |   | savings own/sum/left !done !spending !may !if !@figure !@gone  | savings
  balances     |   | @account left/inside sum/list !spending !if !@figure !@gone !@payable !cheques !loans | @account
  balances     |   | account left/inside !@account !@person !@payable !@figure !@gone !spending !loans !cheques !if | account
  balances     |   | balance sum/own !spending !@asset !@belonging !@figure !@gone !if !income |
  balances     |   | pocket !@figure !@name !@time !spending !if                  |
  balances     |   | balance !@figure !@name !@time !spending !done !may !if !income !why |
  balances     |   | balance/allMoney all/total/sum !@name !@figure !@time !done !spending !income !if |
`;

interface Need {
  /**
   * Marks of heard words and the signs that begin with "@" stand side by side here; both are
   * looked up in the same set.
   */
  readonly any: readonly string[];
  /**
   * Turns the test round for the whole need, not for one alternative: with "!" in front of «a/b»,
   * neither a nor b may be there.
   */
  readonly isMissing: boolean;
}
/**
 * One line of the table, taken apart. The lines keep their order, and gistsOf returns its results
 * in that order too, so moving a line changes which gist comes first.
 */
interface Row {
  /**
   * The part in front of the colon, handed on as it stands.
   */
  readonly key: string;
  /** "thing:goal": nothing else that is recorded is meant. */
  readonly of: string;
  /**
   * True for "^". A call that asks for sure rows alone passes over all the others.
   */
  readonly isSure: boolean;
  /**
   * All of them have to hold. The order within a row makes no difference.
   */
  readonly needs: readonly Need[];
  /**
   * Whatever is not named here is taken out of the reading, so a row with an empty last column
   * answers from its intent and its added marks alone.
   */
  readonly keeps: ReadonlySet<string>;
  /**
   * Marks that the sentence did not contain in these words, without their "+". They are put behind
   * its last word as if they had been heard there.
   */
  readonly adds: readonly string[];
}

/**
 * Columns are padded with spaces, so the empty strings have to go. An empty column gives an empty
 * list, where a plain split would give one empty word and with it a need that could not be met.
 */
const listed = (text: string) => text.split(/\s+/).filter(Boolean);
/**
 * Built once, when the module is loaded. A misspelt mark in the table raises no error: as a need
 * it is simply not found, and behind "!" it forbids nothing.
 */
const rows: readonly Row[] = table
  .trim()
  .split('\n')
  .map((line) => {
    // The bars separate intent, sureness, needs and what is kept. A column that is left out counts
    // as empty, but a missing bar moves everything behind it one column to the left.
    const [intent = '', sure, needs = '', keeps = ''] = line.split('|').map((part) => part.trim());
    // «thing:goal» gives thing and goal, and «balances» gives balances and an empty string.
    const [key = '', of = ''] = intent.split(':');
    return {
      key,
      of,
      isSure: sure === '^',
      needs: listed(needs).map((need) => ({ any: need.replace('!', '').split('/'), isMissing: need.startsWith('!') })),
      keeps: new Set(listed(keeps).filter((one) => !one.startsWith('+'))),
      adds: listed(keeps).flatMap((one) => (one.startsWith('+') ? one.slice(1) : [])),
    };
  });

/** Who says one of these changes the question: it is never let go. */
export const binding = new Set(
  'without above below share trend remind note delete record edit set alert least previous'.split(' '),
);
/** "اگه ماهی ۵ تومن اضافه کنیم" is no order; what is due and saved is left alone in any case ("بدون دست زدن به پس‌انداز"). */
function bindingIn({ heard }: Reading, signs: ReadonlySet<string>): readonly string[] {
  // Names the cases in which a binding mark does not bind after all. An "if" frees every mark
  // except those in limits: «اگه» turns an order to edit into a supposition, but above and below
  // still narrow what is asked. The other cases need one or two particular signs beside the mark.
  const isFree = (mark: string) =>
    (signs.has('if') && !limits.has(mark)) ||
    (mark === 'without' && signs.has('untouched')) ||
    (mark === 'delete' && signs.has('forgoes') && signs.has('aMonth')) ||
    (mark === 'record' && signs.has('possible') && signs.has('aMonth')) ||
    // "وام ۱۰۰ میلیونی با ۱۸ درصد"
    (mark === 'share' && signs.has('loans') && signs.has('bearable')) ||
    // "میتونم ماشینو عوض کنم؟" is about another one.
    (mark === 'edit' && signs.has('buys') && (signs.has('possible') || signs.has('bearable')));
  // "اضافه خرج کردیم" adds nothing.
  const said = heard.flatMap(({ marks }) =>
    marks.every((mark) => binding.has(mark) || mark === 'do') ? marks : marks.filter((mark) => limits.has(mark)),
  );
  // do has passed the step before so that it would not spoil a word that is otherwise binding, and
  // it falls out here because it does not bind. What remains has to be asked for by a row before
  // that row may fit.
  return said.filter((mark) => binding.has(mark) && !isFree(mark));
}
/**
 * These bind even in a word that carries other marks too, while the rest bind only in a word that
 * has no other meaning. It may stand below bindingIn because that function reads it when it is
 * called, after the module has loaded.
 */
const limits = new Set(['without', 'above', 'below']);
/**
 * Answers for a reading alone, without the basis. The signs that gistsOf draws from kinds, times
 * and a closing «میشه» are therefore missing here, and a mark that they would free still counts as
 * binding. A share does not count in any case.
 */
export const isBound = (reading: Reading): boolean =>
  bindingIn(reading, new Set([...reading.heard.flatMap(({ marks }) => marks), ...signsIn(reading)])).some(
    (mark) => mark !== 'share',
  );
/**
 * One of these marks is necessary for "done" but not sufficient. The word must also end in م
 * without ا before it, and must not begin with می or نمی: «خریدم» passes, «میدادم» does not.
 */
const deeds = new Set(['bought', 'paid', 'gave', 'got', 'took', 'came', 'sold', 'gaveBack']);

/** "بخرم" asks, "خریدم" tells. */
const isDone = ({ words }: Reading, { marks, from, to }: Heard) =>
  marks.some((mark) => deeds.has(mark)) &&
  words.slice(from, to).some(({ word }) => /[^ا]م$/.test(word) && !/^ن?می/.test(word));

/**
 * Goes through spelled because it is compared with the last word of the reading by ===, where
 * another way of writing it would not be equal.
 */
const canIt = spelled('میشه');

/**
 * One possible understanding of the sentence. Several rows can fit at once, so gistsOf returns a
 * list, and it is empty when none does.
 */
export interface Gist {
  readonly key: string;
  readonly of: string;
  /**
   * Cut down to what the row keeps, with the positions of the original words unchanged, because
   * new words are added at the end and none is removed.
   */
  readonly reading: Reading;
}

/** "سوپرمارکت از بودجه بیرون زده", "زده بیرون": that is about the supermarket alone. */
const isOfVerb = ({ words }: Reading, { from, to }: Piece) =>
  words[from]!.word === 'بیرون' && [words[to], words[from - 1]].some((word) => verbOf(word?.word ?? '')?.verb === 'زد');

/** @param isSure only what nobody else would understand better */
export function gistsOf(given: Reading, basis: Basis, isSure = false): readonly Gist[] {
  // The pieces that belong to the verb go first, so that the goal sums are not worked out with
  // them. From here on everything uses this reading and not the given one.
  const reading = withGoalSums({ ...given, pieces: given.pieces.filter((piece) => !isOfVerb(given, piece)) }, basis);
  const { heard, times, amounts, counts, text, words, unknown } = reading;
  // The pieces themselves are the keys, compared by identity. Copying a piece after this line
  // would make the lookups below come back empty, in spite of their assertions.
  const kinds = kindsOf(reading, basis);
  // "به اردیبهشت میرسه" is the next one, "آذر چیزی موند" the last.
  const isPast = isOfPast(reading);
  // A period that begins at moment 0 has no real beginning. It counts as no date, and so it sets
  // none of the signs of time either.
  const dated = times.filter(({ period }) => +period.from !== 0);
  // A feast is looked for only when no other dated time was said, so an explicit date wins over
  // it.
  const said = dated.length === 0 ? feastIn(reading, basis) : dated;
  // Stands in step with said, item by item, and the line that finds the gone times relies on that.
  // A sentence in the past keeps its periods, while in any other they are moved on by nextOf.
  const coming = said.map((time) => ({ ...time, period: isPast ? time.period : nextOf(time.period, basis) }));
  // The end decides, not the beginning: a month that is still running counts as ahead, although
  // part of it is over.
  const allAhead = coming.filter(({ period }) => +period.to > basis.now);
  // "از امروز تا آخر ماه" is about its end.
  const isToday = ({ period: { from, to } }: SpokenTime) => +from <= basis.now && +to <= +startOfDay(basis.now, 1);
  // Today is dropped only beside another time. Said alone it stays, or else a question about today
  // would have no time left.
  const ahead = allAhead.length > 1 ? allAhead.filter((time) => !isToday(time)) : allAhead;
  // Compared with allAhead and not with ahead, because a today that was dropped one line above
  // would otherwise be taken for something past. The periods returned are those that were said,
  // not the ones moved on.
  const gone = said.filter((_, at) => !allAhead.includes(coming[at]!));
  const monthEnd = jalaliMonthStart(addMonths(yearMonthOf(basis.now), 1));
  const figures = [...amounts, ...counts.filter((count) => isOfMoney(reading, count))];
  const signs = new Set([
    ...heard.flatMap(({ marks }) => marks),
    ...signsIn(reading),
    ...[...kinds.values()].flatMap((own) => [...own]),
    ...(goalsIn(reading).size > 1 ? ['@goals'] : []),
    ...(words.some(({ word }) => feast.has(word)) ? ['@feast'] : []),
    ...(partsOf(reading) ? ['parts'] : []),
    ...(counts.length > 1 ? ['@counts'] : []),
    // "چقدر جمع شده و چقدر کم داریم"
    ...(heard.filter(({ marks }) => marks.includes('sum')).length > 1 ? ['@twice'] : []),
    ...(figures.length > 0 ? ['@figure'] : []),
    ...(figures.length === 1 ? ['@cost'] : figures.length === 2 ? ['@costs'] : []),
    ...(reading.pieces.some(({ named, parts }) => named.length + parts.length > 0) ? ['@name'] : []),
    ...([...kinds].some(([{ named, parts }, own]) => named.length + parts.length > 0 && !own.has('@wages'))
      ? ['@matter']
      : []),
    ...(/[؟?]/.test(text) ? ['@asked'] : []),
    // "قسط جدید ۷ تومن ماهی، میشه؟"
    ...(words.at(-1)?.word === canIt && figures.length > 0 && !heard.some(({ marks }) => marks.includes('sum'))
      ? ['possible']
      : []),
    // "این ماه چیزی پس‌انداز شد؟"
    ...(said.some(({ period }) => +period.from <= basis.now && +period.to > basis.now && period.kind !== 'day')
      ? ['@sofar']
      : []),
    ...(ahead.some(({ period }) => +period.to > +monthEnd) ? ['@later'] : []),
    ...(ahead.some(({ period }) => +period.to === +monthEnd) ? ['monthEnd'] : []),
    ...(ahead.length > 0 ? ['@ahead'] : []),
    ...(ahead.some(({ period: { from } }) => +from > basis.now && +from < basis.now + aYear / 2) ? ['@soon'] : []),
    ...(gone.length > 0 ? ['@gone'] : []),
    ...(said.length > 0 ? ['@time'] : []),
    ...(ahead.some(({ period: { to } }) => +to > basis.now + aYear / 6) ? ['@far'] : []),
    ...(said.length === 2 ? ['@times'] : []),
    ...(heard.some((one) => isDone(reading, one)) ? ['done'] : []),
    ...(isPast ? ['past'] : []),
  ]);
  // "موجودی حساب همسایه" is none of the household's.
  const isOthers = heard.some(
    ({ marks, to }) => marks.some((mark) => mark === 'account' || mark === 'balance') && unknown.includes(words[to]!),
  );
  // "هدف کربلا" is none that anybody saves for.
  const isOther = ({ marks, to }: Heard) =>
    marks.includes('goal') && reading.pieces.some((piece) => piece.from === to && !kinds.get(piece)!.has('@goal'));
  const isStrange = heard.some(
    (one) =>
      isOther(one) ||
      // "از بودجه رد میشیم" names none.
      (one.marks.some((mark) => mark === 'goal' || mark === 'budget') &&
        unknown.includes(words[one.to]!) &&
        words[one.to]!.word !== 'رد'),
  );
  // Worked out with the full set of signs, so that a sentence that ends in «میشه» or mentions a
  // loan can free its marks.
  const bound = bindingIn(reading, signs);
  const fitting = rows.filter(
    (row) =>
      !(isOthers && row.key === 'balances') &&
      !isStrange &&
      bound.every((mark) => row.needs.some(({ any, isMissing }) => !isMissing && any.includes(mark))) &&
      (row.isSure || !isSure) &&
      row.needs.every(({ any, isMissing }) => any.some((one) => signs.has(one)) !== isMissing),
  );
  // What was said in other words stands behind the sentence, and so does the sum that was meant.
  const end = { word: '', from: text.length, to: text.length };
  const sum = figures.length === 1 ? costOf(reading) : undefined;
  // Stands in for the figure as it was said, with its worth in rials and a tenth of that as the
  // figure: 50,000,000 rials give 5,000,000. It is placed on the second of the two empty words
  // behind the sentence, so in a sentence of ten words, numbered 0 to 9, it covers number 11. A
  // sum of 0 or none leaves nothing to keep.
  const meant = sum && {
    rials: sum,
    figure: sum / 10,
    unclear: [],
    behind: undefined,
    from: words.length + 1,
    to: words.length + 2,
  };
  // For rows that need a usual amount though no time was said. It runs from the start of the day
  // one aYear ago to the start of tomorrow, so today is included. aYear is in milliseconds, hence
  // the division into days. Its place is the first empty word behind the sentence.
  const yearBack = {
    period: {
      ...{ kind: 'span' as const, from: startOfDay(basis.now, -aYear / dayMs), to: startOfDay(basis.now, 1) },
      name: basis.t('در یک سال گذشته', 'In the past year', 'خلال السنة الماضية'),
    },
    ...{ from: words.length, to: words.length + 1 },
  };
  // "میان خونمون، بودجه مهمونی میکشه؟"
  const besideBudget = reading.pieces.filter(({ from }) =>
    heard.some(({ marks, to }) => to === from && marks.includes('budget')),
  );
  return fitting.map(({ key, of, keeps, adds }) => {
    const kept = {
      heard: heard.flatMap((one) => {
        // Works on the marks within a word, not on whole words: one heard as both aside and saved
        // keeps only saved if the row names just that. A word with no mark left is dropped
        // altogether.
        const marks = one.marks.filter((mark) => keeps.has(mark));
        return marks.length > 0 ? [{ ...one, marks }] : [];
      }),
      pieces: (besideBudget.length > 0 && (keeps.has('@category') || keeps.has('@budgeted'))
        ? besideBudget
        : reading.pieces
      ).filter((piece) => [...kinds.get(piece)!].some((kind) => keeps.has(kind))),
      times: keeps.has('@time')
        ? ahead
        : keeps.has('@then')
          ? gone
          : keeps.has('@said')
            ? said
            : keeps.has('@yearBack')
              ? [yearBack]
              : [],
      amounts: keeps.has('@cost') && meant ? [meant] : keeps.has('@costs') ? amounts : [],
      counts: counts.filter((count) => keeps.has(isOfMoney(reading, count) ? '@costs' : '@count')),
    };
    // The marks that were added are not in here, but they stand on an empty word anyway and could
    // not keep a real one.
    const all = [...kept.heard, ...kept.pieces, ...kept.times, ...kept.amounts, ...kept.counts];
    // Spans include from and leave out to, so a span from 2 to 4 keeps the words 2 and 3.
    const isKept = (at: number) => all.some(({ from, to }) => at >= from && at < to);
    // The order of the spreads matters: kept replaces the parts of the reading, and heard then
    // replaces its own once more to take in the added marks. Words that nothing holds on to are
    // listed one by one in corrected, and unknown is emptied, so that a word that was let go does
    // not count as not understood. The text stays the whole sentence, and a test on it still sees
    // the words that were cut.
    return {
      key,
      of,
      reading: {
        ...reading,
        ...kept,
        words: [...words, end, end],
        heard: [...kept.heard, ...(adds.length > 0 ? [{ marks: adds, from: words.length, to: words.length + 1 }] : [])],
        unknown: [],
        corrected: words.flatMap((_, at) => (isKept(at) ? [] : [{ from: at, to: at + 1 }])),
      },
    };
  });
}
