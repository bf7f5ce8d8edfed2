// Which marks make which question: the key of the intent, what has to be said for it, and what may stand beside that.
// "a/b" is one of them, "!a" none of them; "@category" is a name of that kind, "@ahead" a time to come.
// What an answerer reads by itself, such as names and times, need not stand here. "^" is tried first, "$" last, and "*" and "$" take all.

import type { Mark } from './lexicon/read.ts';
import type { Reading } from './reading.ts';
import { describing, signsOf } from './signs-said.ts';

/**
 * A line has three cells: key, needs, takes. The needs are parted by spaces and must all hold at
 * once; a key with several lines can be reached through any of them. A lone `~` in the last cell
 * sets `isSpare`. The last cell may be empty, as in the last `with_person` line, and the row then
 * explains only the signs it asks for. The names are plain strings: a needed sign that `signsOf`
 * never gives keeps its row from ever matching, and a misspelled one behind `!` never holds its
 * row back.
 */
const table = `
  settled              | !@asked !when !which !alert !remind !@called !delete !edit !sold | ^
  deed                 | !@asked !when !which | ~
  deed                 | @miscounted how !alert !remind !goal !budget | *
  deed                 | @putRight !how !alert !remind !goal !budget | *
  wages                | !@told !@settled !@reminding !note !delete !set !record !@bare | ^
  thing                | !@told !@settled !@reminding !note !delete !set !record !@bare | ^
  money_in             | flow !how | *
  find                 | @ifRecorded !loans !cheques !@plan | ^
  earned               | @firstEver @income/@earning | ^
  spent                | @firstEver @spendable !@income !@earning | ^
  afford               | if/may savings/worthIt @amount @name !withdrawn !set !record !edit | *
  afford               | left sum @account @amount !set !record !edit !budget !came !loans !@time | *
  afford               | if savings @amount !set !record !edit | *
  afford               | own @amount @asked !sum !set !record !left !@asset !@plan !@person !@goal !cheques !loans !account !owed !owing !budget !goal !remind !paid !bought !got | *
  afford               | own may @amount @asked !set !record !@asset | *
  afford               | may or @amount !sum !set !record !paid !bought !got !came !gave !left !loans !cheques !owed !owing | *
  afford               | may @amount @asked @fresh !sum !set !record !paid !bought !got !came !gave !left | *
  afford               | may @amount @asked !sum !set !record !remind !@asset !paid !bought !got !came !gave !owing !owed !left !loans !cheques !@plan | *
  afford               | balance may @amount !sum !set !record !@asset | *
  afford               | can may @amount @asset !sum !set !record !edit !delete !do !remind !profit !if !transfers | *
  afford               | can/enough/outlook/if @amount/@count !came !sum !set !record !remind !@asset !profit !transfers !edit !delete !do | *
  alert                | alert @amount !remind            | *
  alert                | @watching !how                   | *
  reminder             | @called !@asked !sum               | *
  reminder             | remind !how !not !delete          | *
  reminder             | remind @callsBack @time !how !not  | *
  reminders            | @reminder when/ends/whenIs !paid !bought !last !loans !must !remind | sum next ends when whenIs
  reminders            | reminders                         | list sum own count which when next
  remember             | note                              | *
  delete_record        | delete goal/cheques/@asset !how !why !transaction | bought that do all own assets
  delete               | delete !how !why !@ofHeld         | recurring transaction bought paid spending last that all do own more
  budget               | @capped @category/@title/@unknown !@callsBack !alert !remind | *
  budget               | budget @wish @amount !sum !left !@asked | set do aMonth aWeek record less more may
  budget               | budget @amount !sum !left !may    | set do aMonth aWeek record less more enough not spending
  budget               | budget set !@amount !sum !how !which !list !left !may !@asked | do aMonth aWeek record
  budget               | set @amount @category !transfers !goal !@goal | aMonth aWeek record spending
  create_goal          | @savingUp !alert !remind !budget    | *
  create_goal          | goal set/do/record @amount !@goal !saved !paid !how | may own do record
  create_goal          | goal saved @amount @fresh !@asked  | may own do record set
  create_goal          | @wish saved @amount !@goal !goal !sum !how !can !if !@asked | *
  create_goal          | @wish saved @amount @ahead !@ownGoal !goal !sum !how !can !if !@asked | *
  create_goal          | goal set @amount !@goal !paid !how !sum | may own do record saved
  create_goal          | goal set/do/record @amount @fresh !saved !paid !how | may own do record
  clear_cheque         | cheques @paidIn !sum !when !@asked | *
  clear_cheque         | cheques @collected !sum !when !which !list !@asked | collect own paid came got last issued toMe settled compare account
  clear_cheque         | cheques @cleared @amount !sum !when !@asked | collect own paid came got last enough account
  create_cheque        | cheques @bare paid/got/issued/toMe !own !@paidIn | paid got issued toMe gave
  transfer             | atm/withdrawn @bare             | atm withdrawn got paid took
  goal_deposit         | @goal goal withdrawn @amount !sum !when !can !may | account savings paid took
  goal_deposit         | goal/@goal @bare paid/saved     | goal paid saved gave
  create_cheque        | cheques @amount paid/got/issued/record/toMe/came !sum !count !when !which !enough !who !list !@paidIn | do own dues account
  create_cheque        | cheques @amount @time !sum !count !when !which !enough !who !list !left !can !if !@asked !do !set !edit !@paidIn | own dues account
  create_loan          | loans/loanTaken @amount got/loanTaken !when !how !sum !left !@plan | own record do paid aMonth
  edit_record          | cheques/@cheque do/set/edit @cheque/@person @amount/@time !record !paid !got !issued !toMe !came !sum !how !why | own dues do set edit when cheques
  edit_record          | @asset do/set/edit @amount/@count !record !paid !sold !sum !when !how !why !may !can !goal !@goal !budget | bought price count own do set edit
  goal_deposit         | goal/@goal @amount @onto !@asked  | goal do record set savings account
  edit_goal            | goal/@goal @amount do/set/edit !saved !paid !@onto | goal do set edit
  goal_deposit         | goal/@goal @amount saved/paid/came/record/compare | goal do record account savings
  goal_deposit         | saved @amount !goal !@goal !savings !account !transfers !sum !when !can !may !if !how !left !which !compare !@asked !@wish !@into !@accounts | *
  pay_installment      | loans/@plan paid !deed !sum !when !where !@time !count !left !mean !aMonth !list !@asked | loans record do owing account enough
  pay_installment      | loans/@plan paid !deed @day !sum !when !where !count !left !mean !list !@asked | loans record do owing account aMonth
  pay_installment      | loans/@plan paid !deed @ofMonth !sum !when !where !count !left !mean !list !@asked | loans record do owing account
  pay_installment      | loans/@plan paid !deed @told            | loans record do owing account
  pay_installment      | loans/@plan paid !deed @formal !sum !when !where !count !left !list !@asked | loans record do owing account
  pay_installment      | @repaid !sum !when !where !not !if | *
  pay_installment      | loans @amount @told !@person !came !got !sold !cheques !lent !borrowed | loans record do owing account paid
  pay_installment      | loans @person got !sum !when !where !count !left !mean !list !@asked !@asset | loans got record do
  pay_installment      | loans @person came !sum !when !where !count !left !mean !list !@asked | loans record do
  lend                 | @person gaveBack came !sum !when !who !may !@asked | *
  lend                 | lent/borrowed/gaveBack !sum !when !who !may !cheques !which !@asked | *
  lend                 | lent/borrowed @amount !sum !when !who !can !if !@asked | *
  lend                 | owing @amount paid/got/gave/came/took !sum !when !who !left !count !can !if !@asked | *
  lend                 | @gavePerson @person !@amount !sum !when !who !may !@asked | *
  lend                 | @owes @amount !sum !when !who !may !above !below !left !@asked | *
  lend                 | owed @person got/came !sum !when !who !may !left !@asked | *
  lend                 | owing/owed @person @amount !sum !when !who !may !above !below | *
  lend                 | owing @person paid/got !sum !when !who !may !left !count !@asked | *
  transfer             | @sentTo @amount !sum !when !count !may !can !if !remind !@asked | *
  transfer             | @fromTo @amount !sum !when !count !may !can !if !remind !@asked | *
  transfer             | transfers @amount !sum !when !count| spending do paid record account savings saved
  transfer             | atm @amount !sum !when !count !@asked | spending got paid took bought do record withdrawn account
  record_expense       | @told withdrawn @for !atm !transfers | *
  reminder             | @unpaid !when !sum | *
  transfer             | withdrawn @amount !sum !when !count !@asked !@for | spending got paid do record account
  transfer             | @movedTo @deposit @amount !sum !when !count !@asked | came savings account paid
  transfer             | @movedTo @amount !sum !when !count !came !@asked | spending paid bought saved savings do record account set
  transfer             | @accounts came @amount !sum !when !count| set spending do paid record issued bought saved savings account withdrawn got
  transfer             | @accounts @amount !sum !when !count| set spending do paid record issued bought saved came savings account withdrawn
  sell_asset           | @asset sold !sum !when !may !can !if !not !future !count | paid record got own came account savings
  buy_asset            | @asset @count bought/got !@foreignPrice !loans !sum !when !may !can !if !not !future | paid record account savings
  buy_asset            | @asset bought/got @told !@foreignPrice !loans | paid record account savings
  buy_asset            | @foreign bought/got !@foreignPrice !@name !@unknown !sum !when !can !if !future | paid record
  buy_asset            | @foreign @exchange bought/got !@foreignPrice !@name !sum !when !can !if !future | paid record
  sell_asset           | @foreign sold !@name !@unknown !sum !when !can !if !not !future | paid record got
  edit                 | do/edit/set @amount/@short transaction/bought/that/last/spending/@name !@movedTo !budget !goal !@goal !transfers !record !paid !above !below !most !sum | do edit set bought transaction that last
  record_income        | @told sold !gave                  | got paid record do benefit own
  record_income        | @told @refund !@person !@plan | *
  record_income        | @told gaveBack !@person !@plan !@somebody !owing !owed !loans !lent !borrowed | got came paid record do account least
  record_income        | @told came/income/@earning/sold/benefit !@expense !gave !took !gaveBack | got paid record do benefit profit account last shared
  record_income        | @told came !@expense !gave !bought !took !gaveBack | got record do edit
  record_income        | @told profit savings !@asset !@asked | got came paid account
  record_income        | @told @earning took                | got paid came record do benefit income
  record_expense       | @told came @expense !bought !paid !sold | record do account got income omit
  record_expense       | @told took !@earning               | paid came record do category omit
  record_expense       | @told bought/paid/spending/got/record !sold | loans cheques record do category shared recurring account savings came benefit income least most last not share how issued edit aWeek aMonth aYear toMe checkin omit
  record_expense       | @told @spendable/@unknown !came !sold | bounced account recurring share aWeek aMonth aYear transfers omit
  record_expense       | @untold !@person                 | bought paid gave got took account record
  record_expense       | @untold @day !@person !@asked     | bought paid gave got took came account record
  record_expense       | @untold paid @name !@person       | bought gave got took account record
  record_expense       | @told @everyday bought/paid/got/took/@unknown !came !sold !income !do !set !budget !goal !loans !cheques !lent !borrowed !gaveBack !saved !transfers !@asset !@plan !@goal !@asked | *
  create_category      | category set/record               | *
  spent                | late @expense !loans !cheques !owing !owed | list which own sum when count left paid
  late                 | late !goal                        | list sum count loans cheques dues own which when owing
  dues_covered         | loans/@rule enough !cheques !income !payday !@income | sum can own left dues next paid may must
  dues_covered         | loans balance next/may !sum !count !income | own can left
  cheques_covered      | cheques can !sum !count            | own left may
  cheques_covered      | cheques if left                     | can sum own settled may collect paid
  cheques_covered      | cheques enough                    | sum can own left dues next account
  who_owes             | owed cheques sum/total !@person !owing !issued !loans | sum total own all left count who list
  cheques              | cheques !@paidIn | saved must owed total may does sum list next when count own which left dues owing who last toMe issued most got future arrives collect paid
  debt_free            | loans ends/free                   | when left sum own may future count
  debt_free            | @plan ends                        | when left sum own may loans owing count
  installments_of_month| loans aMonth                      | count which list sum does own paid
  installments_of_month| loans @time !paid !left !ends     | sum count list own when next dues
  installments_of_month| loans saved                       | sum may aMonth can
  next_installment     | loans !paid !saved                | next when sum left own list can enough count which dues how may owing
  next_installment     | loans @plan count paid !@time       | sum own
  next_installment     | @plan left/next/when/how          | sum own loans
  next_installment     | loans/@plan paid/not @asked       | loans own paid
  next_installment     | @plan !@category !@amount !@count !paid !@person | loans
  next_installment     | loans sum last !paid !when !saved   | total left own
  dues_share           | can/enough @income loans/dues       | may sum own
  dues_share           | share @income loans              | paid does
  dues_share           | share income loans/dues !@name    | paid does
  spent                | share income @spendable/spending  | paid does loans spending sum
  dues                 | @category list own !spending !bought !paid !budget !@amount !@income | which
  commitments          | recurring                         | sum aMonth list own count which dues does spending paid
  dues                 | must @category/@rule when/sum !spending !bought !saved !income | next paid does arrives
  dues                 | must @category/@rule @asked @ahead !spending !bought !saved !income | next paid does arrives own
  dues                 | @category/@rule when @ahead !spending !bought !paid !@income | sum next arrives
  dues                 | @category/@rule whenIs !spending !bought !paid !last !@income | when sum next arrives
  dues                 | next @category !loans !cheques !payday !@income !last | list when sum which
  dues                 | must @ahead !@name !spending !bought !saved !income !outlook !@amount | sum may paid left does owing
  dues                 | dues !budget !saved !@person               | list sum own next when count left enough can which paid spending balance outlook
  debt_order           | owing which/how                   | next may own list
  debts                | owing @bothDebts/cheques !@person !who !when !@time !paid | sum left own list total loans
  debts                | owed loans cheques sum !when       | *
  debts                | owed @bothDebts sum !when !@person  | *
  debts                | owing !@person !who !when         | sum left own list count most which
  debts_weighed        | owed owing !@person !@name !who !when !cheques !loans | sum total own compare without more less list how or
  who_owes             | owing/owed/creditors/shared !@person | who when sum own list count left which most more collect not paid gave
  with_person          | @person owing/owed/left/own/dues  | sum when paid account list may owing owed own left where or
  with_person          | @person sum/paid                  | paid sum got owing owed
  with_person          | @person when/collect/lent/borrowed/ends | sum paid got collect may dues must gaveBack enough arrives owed owing
  with_person          | @person last came/gave/paid/got/gaveBack !@amount | when sum gaveBack
  with_person          | @person when came/gave/paid/got !may !must !@amount !@expense | sum gaveBack
  with_person          | @person came/gaveBack @asked !@amount | sum paid got
  with_person          | @person account                   | sum list how own compare
  with_person          | @person !@amount !@spendable      |
  saved                | income spending aMonth/mean !@name !@amount !can !may !share | sum own does list how saved left compare more
  capacity             | sum left aMonth/mean @category @income !@rule !@until !@time !@unknown !@amount !loans !budget !payday !count !when !came | *
  runs_short           | sum left @category @income !@rule !@until !@unknown !@amount !loans !budget !payday !count !when !came !paid !aMonth | *
  budgets              | @category can spending !@amount !@time | sum may own left
  budgets              | budget @category aDay | can spending sum may own left
  budgets              | budget more/which spending        | byCategory which more paid list
  budgets              | @category can !bought !paid !saved !@amount !aDay | sum left own spending
  budgets              | @category left !paid !bought !@amount !loans !dues | sum own spending
  budgets              | exceeded !budget                  | sum list which own can where
  budgets              | budget exceeded which/byCategory    | sum list own can category
  budgets              | budget ends not                   | list sum own
  budget_runs_out      | budget ends                       | which next when own list
  budgets              | budget !may                       | sum total aMonth byCategory category saved left own list which exceeded how count spending can enough next bought paid
  budget_ideas         | budget list/which/how may         | set own sum
  capacity             | saved enough !@goal !@time         | sum
  capacity             | saved @coming sum !@goal !spending  | when own
  capacity             | left aMonth !@name !loans !budget  | sum own afterPay income saved
  capacity             | saved can/may/aMonth !@goal       | sum how aMonth can may mean
  shared_goals         | sharedGoals                       | list sum own how which count left goal
  goals                | goal !price                       | when left sum own list how which count may saved next late
  goals                | @goal                             | when left sum own list how may saved goal bought can enough arrives share count savings
  spent                | account which paid !@name !@time !most !more | spending
  most_used_account    | account most/more/which           | list sum does paid spending
  everything           | assets total !profit !which !most !@asset !inflation | sum own list worthIt total how
  net_worth            | owing assets more/compare/or/less | sum own total does list
  net_worth            | worth owing without               | sum own list total
  balances             | worth account !owing !without !which !most | sum own list all
  net_worth            | worth                             | sum own list
  inflation            | inflation                         | assets how own less more own compare can
  best_asset           | assets/@asset which/most          | which list sum most more own profit
  assets               | assets                            | sum own list worthIt how profit which count left plan shared
  belonging_worth      | @belonging @mine priced !spending !bought !paid !loans !@amount | sum own
  belonging_worth      | @possession sum !spending !bought !paid !sold !@amount | own list
  belonging_worth      | @belonging worthIt/price !bought !sold !@amount | sum own list how
  holding              | @asset total !own !bought !sold !paid !spending !profit !if !@amount | price sum worthIt list
  holding              | @asset own/worthIt/balance/@mine !bought !paid !spending | sum count list worthIt own left profit account if arrives got price worth
  holding              | @asset profit !why !which !most   | sum own bought assets
  price_of             | @levelAsked                       | ^
  price_of             | @asset sum !spending !bought !paid !own !@mine | price list worthIt how
  prices               | price                             | sum list how worthIt
  next_income          | payday when/left !can !may !outlook !enough      | count arrives next got income does left
  next_income          | payday !own !sum !can !may        | when arrives list next got income does
  next_income          | @until left/sum/count/when @income/@rule | own arrives
  next_income          | payday came/got !sum !can           | when last
  next_income          | @income when left                 | sum
  next_income          | @income whenIs !last !came !got !paid | when
  next_income          | @income/@rule when/next arrives/next | got income
  a_day                | spending/payday/outlook/bought can/own/may !less !how !@name | sum aDay can may own enough left payday list
  a_day                | aDay can/may                      | sum spending
  saved                | outlook @gone                     | sum list paid own balance
  runs_short           | outlook                           | sum left list own how can enough when may more less payday next balance when account goal
  runs_short           | @income left !@time                | sum own account share
  runs_short           | share income left !@gone           | sum own
  runs_short           | payday enough/outlook             | next sum own balance can left
  runs_short           | enough/left @ahead                | sum own balance can how may
  runs_short           | own @ahead !@name !loans !cheques !dues !budget !goal !transaction !spending !payday | sum left
  runs_short           | balance @ahead                    | sum own left can enough outlook account spending future
  reserve              | reserve                           | savings sum count left own enough outlook how balance list last
  belonging_worth      | @possession list !spending !sold !paid !bought !@amount | own sum
  balances             | account !list !how !@name !@time !@amount !@count !@unknown !spending !bought !paid !transfers !asked |
  balances             | savings !can !may !saved          | sum own left list account balance how
  balances             | account own most/which/least/more !does | sum list which most more least
  balances             | account most/least which !does !spending !paid | sum list
  balances             | balance most/least/more which     | account list sum own
  balances             | own sum/total !@name !@time !@amount !@count !@unknown !when !who | sum total list
  balances             | allMoney                          | sum own list
  balances             | balance                           | sum own left list account count which paid how can most
  balances             | @account sum/own/left/account     | sum own left account list
  balances             | account sum/left/own/all              | count which sum own left list
  cut_down             | less how/where/which/can/may !saved | spending may can sum list
  health               | health                            | how list sum total report
  belonging_worth      | @possession !spending !sold !paid !bought !loans !dues !@amount !@time | own
  unusual              | unusual                           | spending own list paid transaction bought count or
  unfiled              | unfiled                           | transaction find do list count sum which spending
  checkin              | checkin                           | list how
  review               | report                            | aMonth aWeek list spending income how
  plan                 | plan                              | list how income may
  saved                | saved !@account                   | sum own list how left compare
  saved                | savings paid @into !left !own !when !list !@amount | sum gave
  saved                | income paid sum !@name !@amount !loans !share !left !spending !account !who !when | own
  saved                | spending left @gone !@name !budget !loans | sum own
  saved                | income left @time !@ahead         | sum own spending
  saved                | profit @time !@asset !@name !assets  | sum own
  saved                | compare/more/less income spending | sum does how
  saved                | income spending !@name            | sum own does list how without or more less compare
  compare              | compare/more/less !@name !byMonth !byDay spending/how !why !where !income !above !below !@amount | sum list own paid aMonth does transaction
  compare              | why spending !@name !@amount !not   | sum more less does
  compare              | why compare/more/less !@name !@amount !not | spending sum does list
  compare              | compare @time !@name !spending !income | sum more less
  spent                | compare @time !@name !income      | sum more less list how do
  compare              | how @time                         | own spending
  money_in             | came @into !@amount                | sum list count account got last when which where
  earned               | profit savings !@asset !@amount !can !if !may !future !share | sum total came paid got gave list does own all when last compare more less
  earned               | @fromOthers !@amount !@person !@plan !loans !cheques !owed !owing | sum list when last came paid gave got bought count benefit
  earned               | @earning compare/more/share !spending !@amount | sum does which how
  paid_to              | gaveBack @title @asked !@person !@plan !@amount !loans !cheques | sum own left not or paid does
  saved                | came paid sum !@name !@amount !account !who !when !loans !cheques | own does list
  paid_to              | gave @name !@account !@person !@amount !owing !loans !last | sum when list count
  earned               | benefit @title !@amount !spending !bought !gave | account sum when last list saved
  earned               | income/@income                    | sum own got came paid does sold arrives where byCategory
  earned               | income most !@name                  | which byMonth sum list own how
  earned               | got/came/sold/benefit sum/list/count/when/last !@amount !gave | own income account got came balance
  earned               | came @time !@name !@amount        | list
  earned               | @title sum !own !spending !paid !bought !@amount !@expense !@asset | account aMonth does
  earned               | @income/@title got/came/arrives/took !when !next !@amount !account | paid own arrives sum
  earned               | @income @time !@amount            |
  earned               | @income sum !@amount !when !spending !paid | own account profit
  spent                | came @outOf sum !@amount !@into    | account got
  money_in             | came @account account !@amount !gave    | sum list count account got
  transfers            | transfers !@amount                | sum list count most last paid account own
  largest              | most spending/bought/paid/transaction !where !byCategory !byMonth !byDay !which | list sum own record
  latest               | last transaction/bought/spending/paid | list sum own account
  find                 | find                              | transaction do paid bought list own spending
  find                 | transaction                       | account list sum own count above below bought paid most
  find                 | above/below @amount list/all      | do dues transaction
  find                 | list bought/paid/transaction !sum | own
  commitments          | which/list spending aMonth !@name !sum !most !least !compare !more !less !mean !@time | does own
  trend                | trend                             | spending own how list does find
  trend                | spending mean/aMonth !can !may    | sum does own paid
  paid_to              | paid @name !spending !bought !loans !@income | sum own account does transaction when last count
  spent_on             | @spendable sum !own !spending !bought !paid !own !@asset | transaction took price perTime
  spent_on             | @spendable price sum perTime !@asset | bought ongoing paid
  spent_on             | @everyday !@name sum/when/last !own !can !may !if !future !@amount !budget !goal !income !must | transaction took price perTime bought paid got gave last when sum list
  dues                 | news @coming                       |
  dues                 | news @soon                         |
  find                 | news @time !@coming !@soon         |
  spent_on             | @spendable @time !@amount !@asset  |
  spent_on             | @spendable !own !@amount !@asset !@goal !@person !@plan !@unknown |
  spent                | why outlook/ends !@name !@amount !@coming !loans !cheques !goal !budget | sum where paid spending most list balance
  spent                | @everyday @unknown @time !@coming @asked !@name !@amount !own !income | does got
  spent                | @everyday @unknown sum/count/when/last/most/mean/share/aMonth/aDay/aWeek/compare/more/or/where !own !@amount !@asset !goal !budget !loans !cheques !savings !owing !owed !can | does got may
  spent                | why @spendable !@amount            | sum more less does spending compare
  spent                | needs/wants !@amount !reserve     | sum spending paid bought share list how account does which most
  spent                | transfers @count !@amount !do     | list sum when last paid bought account count
  spent                | withdrawn                         | sum paid list count most own account
  spent                | spending/paid/bought              | sum paid bought own spending account does transaction
  spent                | @spendable !own sum/count/when/last/most/mean/share/aMonth/aDay/aWeek/compare/more/or/where/list | own account does got took
  spent                | where most/more                   | list sum
  spent                | sum @gone !@name !@amount !@count !@asked |
  spent                | where @time !@coming !@name !@amount !@unknown !account !came !income !assets !savings | sum list most more paid
  spent                | total @time !@coming !@name !@amount !@count !@unknown !left !can !owing !owed !income !loans !cheques !assets | sum
  spent                | why more/less/compare @time !@name !@amount !@unknown !income | sum list most less more compare does
  spent                | sum @time !@coming !@name !@amount !@count !@asked !@unknown |
  spent                | byDay/byMonth/byYear most/least/more/less | list sum which
  earned               | @title !@expense !@amount !own !@asset     |
  spent                | came @title !@amount !own !@asset !@income | does paid last when
  spent                | since not @spendable              | when paid bought count
  ledger               | !@told !@settled !@reminding !note !delete !set !record !@bare | $
`;

/**
 * One word of the needs cell. It holds when the answer to "is one of `any` among the signs" is the
 * opposite of `isMissing`. So `paid/got` holds with `paid`, with `got` or with both, and fails
 * with neither, while `!paid` holds just where `paid` is absent. A need looks at the signs of the
 * whole sentence as a set: it cannot tell which word gave a sign or in what order they came, so
 * two needs of a row may be met by the same word.
 */
interface Need {
  readonly any: readonly string[];
  /**
   * True for a need written with `!`, which forbids instead of asking. Such a need can only keep a
   * row out: it adds nothing to the weight, and its signs do not go into `explained`, so a row
   * does not rank higher for ruling out more. The `!` covers the whole group: were `!a/b` written,
   * either of the two would shut the row out. To make a row give way altogether to another that
   * also fits, add a `!` need; to make it merely rank lower, take names out of its last cell.
   */
  readonly isMissing: boolean;
}

/**
 * One line of the table, parsed. `needs` decide whether the row applies; `explained` and the flags
 * help decide how high it comes. Each flag comes from comparing the whole last cell with a single
 * character, so at most one of `isFirst`, `isLast` and `isSpare` is true, while `$` sets `isLast`
 * and `isWhole` together. `meaningsFor` sorts by `isFirst` and `isLast` but not by `isWhole` or
 * `isSpare`, which only travel with the row to its caller. The rows are handed out themselves and
 * not as copies, so they have to stay unchanged from one question to the next.
 */
export interface MeaningRow {
  /**
   * Not unique: `afford` and `spent` stand in many rows, so the list from `meaningsFor` can hold
   * the same key more than once, each time with other `needs` and `explained`. Whoever wants
   * distinct keys has to drop the repeats. Two keys are also written out in `meaningsFor`:
   * `reminder` and `remember` are lifted to the front by name, so renaming them in the table alone
   * would lose that. The comparison is exact, so `reminders` is not lifted along with `reminder`.
   */
  readonly key: string;
  readonly needs: readonly Need[];
  /** All that it explains. */
  readonly explained: ReadonlySet<Mark>;
  /** It takes the whole sentence down. */
  readonly isWhole: boolean;
  /** It knows best itself what it can answer, and is tried before all others. */
  readonly isFirst: boolean;
  /** It passes over what decides nothing, where nobody else could answer. */
  readonly isLast: boolean;
  /** It makes out what is wanted from the records, where the words alone explained nothing. */
  readonly isSpare: boolean;
}

/**
 * Parsed once, when the module loads; a question only filters and sorts this list. The `trim`
 * matters: the template string begins and ends with a line break, and without it those would turn
 * into rows with an empty key. A blank line inside the table is not removed, and would become such
 * a row, asking for a sign with an empty name. `map` keeps the order of the lines, on which
 * `meaningsFor` relies to settle ties, so moving a line can change which of two equal rows is
 * tried first.
 */
const rows: readonly MeaningRow[] = table
  .trim()
  .split('\n')
  .map((line) => {
    const [key = '', needs = '', takes = ''] = line.split('|').map((part) => part.trim());
    const all = needs
      .split(/\s+/)
      .map((need) => ({ any: need.replace('!', '').split('/'), isMissing: need.startsWith('!') }));
    const own = all.filter(({ isMissing }) => !isMissing).flatMap(({ any }) => any);
    return {
      key,
      needs: all,
      explained: new Set([...own, ...takes.split(/\s+/), ...(own.includes('@told') ? describing : [])].filter(Boolean)),
      isWhole: takes === '*' || takes === '$',
      isFirst: takes === '^',
      isLast: takes === '$',
      isSpare: takes === '~',
    };
  });

/** Whatever else was said beside them. */
const surest = [
  '@sentTo',
  '@fromTo',
  '@repaid',
  '@unpaid',
  '@watching',
  '@capped',
  '@savingUp',
  '@putRight',
  '@miscounted',
];

/** All that the sentence may be after, what explains most of it first. */
export function meaningsFor(reading: Reading, now: number, isIncome: (id: string) => boolean): readonly MeaningRow[] {
  const signs = signsOf(reading, now, isIncome);
  // Used only for the weight, whereas the signs decide whether a row applies at all. Because this
  // is a set, a mark heard twice counts once, and repeating a word does not push a row up. A sign
  // that `signsOf` worked out, but that no heard part carries as a mark, can still meet a need and
  // so bring one point; it does not bring the ten points of an explained mark. With nothing heard
  // the set is empty, and the weight is just the number of needs without `!`.
  const marks = new Set(reading.heard.flatMap((heard) => heard.marks));
  // Whatever is said after "یادم بنداز" is only what to remember.
  const orderOf = ({ key, explained }: MeaningRow) =>
    Number(
      (signs.has('@reminding') && key === 'reminder') ||
        (signs.has('note') && key === 'remember') ||
        surest.some((sign) => explained.has(sign)),
    );
  const weightOf = ({ needs, explained }: MeaningRow) =>
    [...marks].filter((mark) => explained.has(mark)).length * 10 + needs.filter(({ isMissing }) => !isMissing).length;
  return rows
    .filter(({ needs }) => needs.every(({ any, isMissing }) => any.some((sign) => signs.has(sign)) !== isMissing))
    .map((row, index) => ({ row, weight: weightOf(row), index }))
    .sort(
      (a, b) =>
        orderOf(b.row) - orderOf(a.row) ||
        Number(b.row.isFirst) - Number(a.row.isFirst) ||
        Number(a.row.isLast) - Number(b.row.isLast) ||
        b.weight - a.weight ||
        a.index - b.index,
    )
    .map(({ row }) => row);
}
