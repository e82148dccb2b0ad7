import { PieceChoice } from '../../kit/PieceChoice';

export default <PieceChoice />;
